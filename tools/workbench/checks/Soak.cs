using System.Diagnostics;

namespace Workbench;

/// <summary>
/// Plays random moves on stages, so that rare faults of the board show. It stops at a board that lets nobody move for long, at wrong lists
/// of moves or falls, at wrong counts of pieces, at any error or warning, and when content is missing.
/// </summary>
[Command("--soak STAGES TURNS", "plays random moves until a board gets stuck; STAGES is all, 1-40, studio or every-kind", Brief = "every-kind 20")]
public static class Soak
{
    const float LONGEST_UNREST = 60;

    /// <summary>How many percent of the moves are made with two new bombs; half of these pairs are swapped at once.</summary>
    const int STREWN_PAIRS = 12;

    /// <summary>In how many percent of the frames of a moving board somebody swipes, although the board is not ready.</summary>
    const int HASTY_MOVES = 20;

    /// <summary>How likely a tool is used, in percent: at each rest, and in each second of a moving board.</summary>
    const int TOOL_USES = 6;

    static readonly PointI[] directions = [PointI.Top, PointI.Right, PointI.Bottom, PointI.Left];
    static readonly List<string> complaints = [];

    public static int Run(Arguments arguments)
    {
        if (arguments.Values("--soak") is not [var stages, var turnText] || !int.TryParse(turnText, out var turns) || turns < 1)
            throw new UsageException("--soak wants stages and a number of turns, such as 1-40 1000");
        var options = Launch.HeadlessOptions(arguments);
        // Otherwise the result would be lost among all that the game logs in thousands of plays.
        var report = Console.Out;
        Console.SetOut(TextWriter.Null);
        EngineConsole.Printed += Listen;
        using var host = new EngineHost(options);
        host.LoadFirstScene("StageTrial");
        GameSystem.Config.Set("UseGiftBox", "True");
        return PlayAll(host, FindStages(stages), turns, Chance.FromSeed((int)(options.Seed ?? 1)), report) ? 0 : 1;
    }

    /// <summary>Returns functions that begin a play, one for each stage.</summary>
    static List<Func<StageTrial>> FindStages(string stages)
    {
        if (stages == EveryKind.NAME) return [EveryKind.Begin];
        if (stages == "all") return [.. GameDB.StageTable.Rows.DistinctBy(row => row.File).Select(BeginningOf), EveryKind.Begin];
        if (stages == "studio") return [.. GameDB.StageTable.Rows.Where(row => row.Group.StartsWith("Nonstop")).DistinctBy(row => row.File).Select(BeginningOf)];
        var numbers = Array.ConvertAll(stages.Split('-'), text => int.TryParse(text, out var number) ? number : 0);
        var rows = GameDB.StageTable.Rows.FindAll(row => row.Group == StagePlayInfo.MAIN_GROUP && row.StageNumber >= numbers[0] && row.StageNumber <= numbers[^1]);
        return rows.Count > 0 ? rows.ConvertAll(BeginningOf) : throw new UsageException($"There is no stage {stages}");

        static Func<StageTrial> BeginningOf(StageRow row) => () => new(StagePlayInfo.CreateWithRow(row));
    }

    static bool PlayAll(EngineHost host, List<Func<StageTrial>> stages, int turns, Random random, TextWriter report)
    {
        var (played, plays, won, began) = (0, 0, 0, Stopwatch.GetTimestamp());
        for (; played < turns; plays++)
        {
            using var trial = stages[plays % stages.Count]();
            var problem = Play(host, trial, random);
            played += trial.Domain.TurnCounter.CurrentTurn;
            if (trial.Stage.Success) won++;
            if (problem == null) continue;
            report.WriteLine($"{trial.Domain.StageData.PlayInfo.StageId}, turn {played}: {problem}");
            return false;
        }
        report.WriteLine($"{played} turns in {plays} plays, {won} of them won; {played / Stopwatch.GetElapsedTime(began).TotalSeconds:0} turns a second");
        return true;
    }

    /// <summary>Plays a stage until the board rests after the last move. Returns what went wrong, or null.</summary>
    static string? Play(EngineHost host, StageTrial trial, Random random)
    {
        var (turn, turnTime) = (0, Time.Now);
        while (!(trial.Stage.IsFinished && trial.Stage.IsStable))
        {
            host.Step();
            if (complaints.Count > 0) return string.Join('\n', complaints);
            if (turn != trial.Domain.TurnCounter.CurrentTurn) (turn, turnTime) = (trial.Domain.TurnCounter.CurrentTurn, Time.Now);
            if (Time.Now - turnTime > LONGEST_UNREST)
                return $"{(trial.Stage.IsStable ? "at rest, but no move" : "no rest")} for {LONGEST_UNREST} seconds:\n{trial.DescribeUnrest()}";
            if (StageInputModule.IsEnabled && WantsTool(trial, random)) trial.Items.Use((ItemType)random.Next(3), RandomCell(trial, random));
            if (trial.IsReady)
            {
                if (trial.Domain.Gravity.FindStaleCell() is { } fall) return $"what falls through {fall} is wrong";
                if (trial.Domain.Adviser.FindStaleCell() is { } move) return $"the move from {move} is wrong";
                if (trial.Domain.TileCounter.IsStale()) return "the counted colours and bombs are wrong";
                if (BombStrewer.FindLeftover() is { } tile) return $"an explosion has left the {tile} at {tile.Cell} behind";
                if (!PlayStrewnPair(trial, random, STREWN_PAIRS)) MoveAtRest(trial, random);
            }
            else if (StageInputModule.IsEnabled && random.Next(100) < HASTY_MOVES) MoveInHaste(trial, random);
        }
        return Resources.Missed.Count > 0 ? string.Join('\n', Resources.Missed.Select(missed => $"no {missed.Kind} {missed.Path}")) : null;
    }

    /// <summary>Whether to use a tool now. On a moving board that is rare, since it has many frames, and tools keep it moving.</summary>
    static bool WantsTool(StageTrial trial, Random random) => random.Next(trial.IsReady ? 100 : 100 * 60) < TOOL_USES;

    internal static void MoveAtRest(StageTrial trial, Random random)
    {
        (PointI Cell, PointI Dir)[] moves = [.. trial.Domain.Adviser.GetMoves()];
        if (moves.Length == 0) return;
        var (cell, dir) = moves[random.Next(moves.Length)];
        if (dir == PointI.Zero) new StageInputModule.DoubleTap { TargetCell = cell }.Dispatch();
        else Swipe(cell, dir);
    }

    static void MoveInHaste(StageTrial trial, Random random)
    {
        // Most hasty swipes have no effect, while a pair of new bombs always explodes.
        if (!PlayStrewnPair(trial, random, percent: 1)) Swipe(RandomCell(trial, random), directions[random.Next(4)]);
    }

    /// <returns>Whether new bombs were put down.</returns>
    static bool PlayStrewnPair(StageTrial trial, Random random, int percent)
    {
        var (cell, dir) = (RandomCell(trial, random), directions[random.Next(4)]);
        if (random.Next(100) >= percent || !BombStrewer.StrewPair(trial.Domain, cell, cell + dir, random)) return false;
        if (random.Next(2) == 0) Swipe(cell, dir);
        return true;
    }

    static PointI RandomCell(StageTrial trial, Random random) => trial.Domain.Grid.ActiveCells[random.Next(trial.Domain.Grid.ActiveCells.Count)];

    static void Swipe(PointI cell, PointI direction) => new StageInputModule.Swipe { TargetCell = cell, OtherCell = cell + direction }.Dispatch();

    static void Listen(LineKind kind, string text)
    {
        if (kind != LineKind.Log) complaints.Add(text);
    }
}
