using Stages;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>
/// A small stage that is written as text and played with the real content. Semicolons separate its settings and layers, slashes the rows of
/// a layer: "goal bulb 1; board EH_L; wire .++.". New pieces fall in only if there is a spawn layer.
/// </summary>
sealed class DrawnStage : IDisposable
{
    const int LONGEST_WAIT = 1800;
    const string ICECREAM_GOAL = "goal icecream ";

    readonly RunningStage running = new();
    readonly string drawing;

    public DrawnStage(string drawing)
    {
        this.drawing = drawing;
        Enter();
    }

    public StageTrial Trial { get; private set; } = null!;
    public StageDomain Domain => Trial.Domain;
    public Stage Stage => Trial.Stage;
    public Objective Goal => EntitySystem.Get<Objective>()!;

    public static StageFile Read(string drawing)
    {
        // Stages may have no place where an ice cream gets stuck, but these small boards do. So this goal is added after the text has been
        // checked.
        var (goals, rest) = (drawing.Split("; ").Where(IsIcecreamGoal), drawing.Split("; ").Where(line => !IsIcecreamGoal(line)));
        var lines = rest.Select(line => line.Split(' ') is [var layer, var rows] && layer is not ("goal" or "moves" or "colours" or "icecreams")
            ? layer + string.Concat(rows.Split('/').Select(row => "\n " + string.Join(' ', row.ToCharArray())))
            : line);
        var file = StageText.Read("Drawn", string.Join('\n', ["moves 99", "colours 6", .. lines]));
        if (!drawing.Contains("spawn ")) file.SpawnCells.Clear();
        foreach (var goal in goals) file.Objectives.Add(new(ObjectiveType.Icecream, 0, int.Parse(goal[ICECREAM_GOAL.Length..])));
        if (file.Objectives.Count == 0) file.Objectives.Add(new(ObjectiveType.Color, (int)TileColor.Magenta, 1));
        return file;

        static bool IsIcecreamGoal(string line) => line.StartsWith(ICECREAM_GOAL);
    }

    public void Enter(StageSpecialty specialty = default)
    {
        Trial = new(new() { Specialty = specialty }, Read(drawing));
        Until(() => Trial.IsReady);
    }

    public void Leave() => Trial.Dispose();

    /// <param name="move">Column, row and direction, as in "3 0 &lt;". Without a direction, the bomb there goes off.</param>
    public DrawnStage Begin(string move)
    {
        var cell = new PointI(move[0] - '0', move[2] - '0');
        if (move.Length == 3) new StageInputModule.DoubleTap { TargetCell = cell }.Dispatch();
        else new StageInputModule.Swipe { TargetCell = cell, OtherCell = cell + Coordinates.Sides["^>v<".IndexOf(move[4])] }.Dispatch();
        return this;
    }

    /// <summary>Makes moves that are separated by commas, and waits after each until the board rests.</summary>
    public DrawnStage Play(string moves)
    {
        foreach (var move in moves.Split(", ")) Until(() => Trial.IsReady).Begin(move).Until(() => Stage.IsStable);
        return this;
    }

    public DrawnStage Until(Func<bool> isReached)
    {
        for (var frame = 0; !isReached(); frame++)
        {
            Assert.True(frame < LONGEST_WAIT, "Waited in vain:\n" + Trial.DescribeUnrest());
            running.Frames(1);
        }
        return this;
    }

    public void Frames(int count, float seconds = 1f / 60) => running.Frames(count, seconds);

    /// <summary>Draws the board as it is now, with one letter per cell and a slash after each row.</summary>
    public string Draw(Func<PointI, char> letterOf) => string.Join('/',
        from y in Enumerable.Range(0, Domain.Grid.Size.y)
        select string.Concat(from x in Enumerable.Range(0, Domain.Grid.Size.x) select letterOf(new(x, y))));

    public string Draw(Func<PointI, bool> isSet, char letter) => Draw(cell => isSet(cell) ? letter : '.');

    /// <summary>Draws the board with the letters of the colours, and question marks for all other pieces.</summary>
    public string DrawColors() => Draw(cell => Domain.Grid.GetTile(cell, allowNotActive: true) switch
    {
        ColorTile tile => "rgybcm"[(int)tile.TileColor],
        null => Domain.StageData.IsBlocked(cell) ? '.' : '_',
        _ => '?'
    });

    public void Dispose()
    {
        Leave();
        running.Dispose();
    }
}
