/*
 * Plays random moves on one stage after another until enough turns are played, and checks the
 * board's bookkeeping whenever it is ready for a move. Run sets up the host and makes a StageTrial
 * for each stage; Play steps it to its end and returns the first problem as text. Error lines from
 * the engine arrive through Listen in a shared list, which Play reads after each step. A problem
 * ends the run with exit code 1.
 */
using System.Diagnostics;
using Varnok;

namespace Tessaly.Checks;

/// <summary>
/// "--headless --soak STAGES TURNS --seed N" plays random moves on the main stages of a range such as 1-40, or on "all". It stops
/// at the first board that doesn't come to rest, at a wrong map of moves or falls or a wrong count of pieces, and at any error.
/// </summary>
[Command("soak")]
public static class Soak
{
    const float LONGEST_UNREST = 60;

    /// <summary>Percent of the moves that don't wait until the board rests.</summary>
    const int HASTY_MOVES = 20;

    static readonly PointI[] directions = [PointI.Top, PointI.Right, PointI.Bottom, PointI.Left];
    static readonly List<string> errors = [];

    public static int Run(string[] arguments)
    {
        if (arguments is not [var stages, var turnText, ..] || !int.TryParse(turnText, out var turns)) throw new ArgumentException("usage: --soak STAGES TURNS [--seed N]");
        var options = Program.GameOptions([.. arguments, "--headless"]);
        // Listens before the host is made, so errors while it starts are caught too and reported
        // at the first step.
        EngineConsole.LineWritten += Listen;
        using var host = new EngineHost(options);
        host.LoadFirstScene("StageTrial");

        // Cells, directions and moves are drawn from this one generator, so a seed repeats the
        // choices; without a seed it is 1.
        var moves = new Random((int)(options.Seed ?? 1));
        var rows = FindStages(stages);
        var (played, began) = (0, Stopwatch.GetTimestamp());
        // Starts again at the first stage when the list runs out. A play isn't cut short, so the
        // total can end above the turns asked for.
        for (var i = 0; played < turns; i++)
        {
            var row = rows[i % rows.Count];
            using var trial = new StageTrial(StagePlayInfo.CreateWithRow(row));
            var problem = Play(host, trial, moves, ref played);
            if (problem == null) continue;
            Console.WriteLine($"{row.Id}, turn {played}: {problem}");
            return 1;
        }
        Console.WriteLine(FormattableString.Invariant($"{played} turns, {played / Stopwatch.GetElapsedTime(began).TotalSeconds:0} a second"));
        return 0;
    }

    static List<StageRow> FindStages(string stages)
    {
        if (stages == "all") return GameDB.StageTable.Rows;
        // "1-40" gives 1 and 40. A single "7" gives one number, which is then both the first and
        // the last.
        var numbers = Array.ConvertAll(stages.Split('-'), int.Parse);
        var rows = GameDB.StageTable.Rows.FindAll(row => row.Group == "Main" && row.StageNumber >= numbers[0] && row.StageNumber <= numbers[^1]);
        return rows.Count > 0 ? rows : throw new ArgumentException($"There is no stage {stages}");
    }

    /// <summary>One play to its end; what went wrong, or null.</summary>
    static string? Play(EngineHost host, StageTrial trial, Random random, ref int played)
    {
        // CurrentTurn counts within this play only, so the turns of earlier plays are kept here
        // and added to it.
        var before = played;
        for (var restTime = Time.Now; !trial.Stage.IsFinished;)
        {
            host.Step();
            if (errors.Count > 0) return string.Join('\n', errors);
            // restTime moves on whenever the stage is stable, so this measures one unbroken
            // stretch of unrest, in game time and not in the machine's.
            if (Time.Now - restTime > LONGEST_UNREST) return $"no rest for {LONGEST_UNREST} seconds:\n{trial.DescribeUnrest()}";
            if (trial.Stage.IsStable) restTime = Time.Now;
            if (trial.IsReady)
            {
                // These checks wait for a ready board and come before the move, which would change
                // what they compare.
                if (trial.Domain.Gravity.FindStaleCell() is { } fall) return $"what falls through {fall} is wrong";
                if (trial.Domain.Adviser.FindStaleCell() is { } move) return $"the move from {move} is wrong";
                if (trial.Domain.TileCounter.IsStale()) return "the counted colours and bombs are wrong";
                MoveAtRest(trial, random);
            }
            else if (StageInputModule.IsEnabled && random.Next(100) < HASTY_MOVES) Swipe(RandomCell(trial, random), directions[random.Next(4)]);
            played = before + trial.Domain.TurnCounter.CurrentTurn;
        }
        return null;
    }

    static void MoveAtRest(StageTrial trial, Random random)
    {
        (PointI Cell, PointI Dir)[] moves = [.. trial.Domain.Adviser.GetMoves()];
        if (moves.Length == 0) return;
        var (cell, dir) = moves[random.Next(moves.Length)];
        // A move without a direction is a double tap on its cell, not a swipe.
        if (dir == PointI.Zero) new StageInputModule.DoubleTap { TargetCell = cell }.Dispatch();
        else Swipe(cell, dir);
    }

    static PointI RandomCell(StageTrial trial, Random random) => trial.Domain.Grid.ActiveCells[random.Next(trial.Domain.Grid.ActiveCells.Count)];

    /// <summary>
    /// The other cell isn't checked here: a hasty swipe at the edge can point off the board.
    /// </summary>
    static void Swipe(PointI cell, PointI direction) => new StageInputModule.Swipe { TargetCell = cell, OtherCell = cell + direction }.Dispatch();

    static void Listen(string text, string stackTrace, LineKind kind)
    {
        if (kind is LineKind.Error or LineKind.Exception) errors.Add(text + "\n" + stackTrace);
    }
}
