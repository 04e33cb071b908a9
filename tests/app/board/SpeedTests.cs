using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class SpeedTests
{
    const int MOVES = 24;

    static readonly PointI middle = new(5, 4);
    static readonly PointI[] directions = [PointI.Top, PointI.Right, PointI.Bottom, PointI.Left];

    [Fact]
    public void A_seed_and_the_same_moves_give_the_same_boards_at_every_speed()
    {
        var boards = Play(speed: 1);
        Assert.True(boards.Distinct().Count() > MOVES / 4);
        Assert.Equal(boards, Play(speed: 100));
    }

    /// <summary>Returns what the board looks like before each move and after the last. Every third move swaps two bombs.</summary>
    static List<string> Play(float speed)
    {
        var folder = Directory.CreateTempSubdirectory("play").FullName;
        var options = new HostOptions { Headless = true, AssetsFolder = ContentTests.Assets, MoreAssetsFolders = { Launch.OwnAssets }, PersistentFolder = folder, Seed = 5 };
        options.Assemblies.AddRange(Launch.Assemblies);
        Application.GameAssembly = typeof(GameAssembly).Assembly;
        using var host = new EngineHost(options);
        host.LoadFirstScene("StageTrial");
        var row = GameDB.StageTable.Rows[0];
        var file = StageFile.Load(row.File, noDetail: false, loadFromHdd: false)!;
        // The goal is too high to be reached, so that a lucky start doesn't end the stage.
        file.Objectives = [new(ObjectiveType.Color, (int)TileColor.Red, 999)];
        file.MaxActionCount = 999;
        using var trial = new StageTrial(StagePlayInfo.CreateWithRow(row), file);
        Time.Scale = speed;

        var (boards, random) = (new List<string>(), new Random(1));
        while (boards.Count <= MOVES && !trial.Stage.IsFinished)
        {
            host.Step();
            if (!trial.IsReady) continue;
            boards.Add(Draw(trial.Domain.Grid));
            if (boards.Count % 3 != 0 || !BombStrewer.StrewPair(trial.Domain, middle, middle.NextRight, random)) Move(trial.Domain.Adviser, random);
            else new StageInputModule.Swipe { TargetCell = middle, OtherCell = middle.NextRight }.Dispatch();
        }
        Time.Scale = 1;
        Directory.Delete(folder, true);
        return boards;
    }

    static string Draw(Grid grid) => string.Concat(grid.ActiveCells.Select(cell => grid.GetTile(cell) switch
    {
        ColorTile tile => tile.TileColor.ToString()[0],
        BombTile tile => char.ToLower(tile.BombType.ToString()[0]),
        _ => '?',
    }));

    /// <summary>Swipes a piece in a random direction. If nothing matches there, the board stays as it was.</summary>
    static void Move(Adviser adviser, Random random)
    {
        var cell = adviser.GetMatchableCells().OrderBy(cell => cell.x * 100 + cell.y).ElementAt(random.Next(adviser.GetMatchableCells().Count));
        new StageInputModule.Swipe { TargetCell = cell, OtherCell = cell + directions[random.Next(4)] }.Dispatch();
    }
}
