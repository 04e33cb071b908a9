namespace Tessaly.Tests;

/// <summary>Real stages with their real content, without a window.</summary>
public sealed class StagePlayTests : IDisposable
{
    static readonly PointI[] directions = [PointI.Top, PointI.Right, PointI.Bottom, PointI.Left];

    readonly string folder = Directory.CreateTempSubdirectory("stages").FullName;
    readonly List<string> problems = [];
    EngineHost? host;

    public StagePlayTests() => EngineConsole.LineWritten += Keep;

    public void Dispose()
    {
        host?.Dispose();
        EngineConsole.LineWritten -= Keep;
        StageOptions.PlaySpeedMultiply = 1;
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Every_stage_begins_with_a_move_and_without_a_match()
    {
        Start(1);
        for (var round = 0; round < 5; round++)
            foreach (var row in GameDB.StageTable.Rows)
            {
                using var trial = new StageTrial(StagePlayInfo.CreateWithRow(row));
                Assert.True(trial.Domain.Judge.AnyPlayable(true), row.Id);
                Assert.True(trial.Domain.StageData.Cells.TrueForAll(cell => !trial.Domain.MatchTester.MatchTest(cell, true).Success), row.Id);
            }
        Assert.Empty(problems);
    }

    [Fact]
    public void Speed_does_not_change_what_happens() => Assert.Equal(Play(1), Play(100));

    [Fact]
    public void Nothing_of_a_play_outlives_it()
    {
        Start(1);
        PlayOnce("Main_001");
        var left = Count();
        PlayOnce("Main_040");
        PlayOnce("Main_001");
        Assert.Equal(left, Count());

        static int Count() => EntitySystem.Count<EntityBase>();

        void PlayOnce(string id)
        {
            using var trial = new StageTrial(StagePlayInfo.CreateWithId(id));
            for (var i = 0; i < 300; i++) host!.Step();
        }
    }

    /// <summary>The boards after each of some moves.</summary>
    List<string> Play(float speed)
    {
        Start(3);
        StageOptions.PlaySpeedMultiply = speed;
        List<string> boards = [];
        using (var trial = new StageTrial(StagePlayInfo.CreateWithId("Main_009")))
            for (var turn = 0; turn < 10; turn++)
            {
                while (!trial.IsReady) host!.Step();
                var cell = trial.Domain.Adviser.GetMatchableCells().First();
                foreach (var direction in directions) new StageInputModule.Swipe { TargetCell = cell, OtherCell = cell + direction }.Dispatch();
                boards.Add(string.Join(' ', trial.Domain.StageData.Cells.Select(place => Describe(trial.Domain.Grid.GetTile(place, true)))));
            }
        host!.Dispose();
        return boards;
    }

    static string Describe(Tile? tile) => tile switch
    {
        ColorTile color => $"{color.TileColor}",
        BombTile bomb => $"{bomb.BombType}",
        ContainableLevelOverlayTile overlay => $"{overlay.GetType().Name}{overlay.Level}",
        _ => "-"
    };

    void Start(uint seed)
    {
        var options = Program.GameOptions(["--headless", "--data", folder]);
        (options.AssetsFolder, options.Seed) = (ContentTests.Assets, seed);
        host = new(options);
        host.LoadFirstScene("StageTrial");
    }

    void Keep(string text, string stackTrace, LineKind kind)
    {
        if (kind is LineKind.Error or LineKind.Exception) problems.Add(text + "\n" + stackTrace);
    }
}
