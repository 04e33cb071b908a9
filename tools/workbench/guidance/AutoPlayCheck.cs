/*
 * Plays real stages on one headless host and exits with 1 when the automatic player fails to beat
 * random moves on some kind of goal. Run picks one stage for each kind, Compare averages the plays
 * of both players, and Play runs a single stage, calling the given move whenever the board is
 * ready.
 */
namespace Workbench;

/// <summary>
/// Compares the automatic player with random moves. For each kind of goal, both play the first stage that has it, with no other goal. The
/// automatic player has to need fewer moves.
/// </summary>
[Command("--check-autoplay PLAYS [--goal KIND]", "compares the automatic player with random moves on every kind of goal", Brief = "3 --goal Box")]
public static class AutoPlayCheck
{
    const int MOVES = 300;
    const float FRAME = 0.5f;

    public static int Run(Arguments arguments)
    {
        var wanted = arguments.Value("--goal");
        using var host = new EngineHost(Launch.HeadlessOptions(arguments));
        host.LoadFirstScene("StageTrial");
        var plays = arguments.Count("--check-autoplay", otherwise: 1);
        // DistinctBy keeps the first pair of each kind, so the order of the table decides which
        // stage stands for a goal.
        var kinds = (from row in GameDB.StageTable.Rows from goal in Load(row).Objectives select (row, goal))
            .Where(kind => wanted == null || $"{kind.goal.ObjectiveType}" == wanted).DistinctBy(kind => kind.goal.ObjectiveType).ToList();
        if (kinds.Count == 0) throw new UsageException($"No stage has a goal '{wanted}'");
        var worse = 0;
        foreach (var (row, goal) in kinds)
        {
            var (automatic, random) = Compare(host, row, goal, plays);
            // A tie counts as a failure, also when both players reach the limit of 300 in all
            // their plays.
            if (automatic >= random) worse++;
            Console.WriteLine($"{goal.ObjectiveType,-12} {row.Id}: {automatic,5:0.0} moves, at random {random,5:0.0}{(automatic >= random ? "  NO BETTER" : "")}");
        }
        return worse == 0 ? 0 : 1;
    }

    /// <summary>Returns the moves that each of them needs on average.</summary>
    public static (double Automatic, double Random) Compare(EngineHost host, StageRow row, ObjectiveInfo goal, int plays)
    {
        // All random plays of a goal draw from this one generator, so they differ from each other
        // while the fixed seed repeats its sequence in the next run.
        var random = new Random(1);
        return (Average(MoveAutomatically), Average(trial => Soak.MoveAtRest(trial, random)));

        // Plays must be at least 1, because the average of an empty sequence throws.
        double Average(Action<StageTrial> move) => Enumerable.Range(0, plays).Average(_ => Play(host, row, goal, move));
    }

    static StageFile Load(StageRow row) => StageFile.Load(row.File, noDetail: false, loadFromHdd: false)!;

    static void MoveAutomatically(StageTrial trial)
    {
        if (trial.Domain.Adviser.GetBestPlay() is var (cell, direction)) new AutoPlay.PlayTurn { TargetCell = cell, PlayDirection = direction }.Dispatch();
    }

    static int Play(EngineHost host, StageRow row, ObjectiveInfo goal, Action<StageTrial> move)
    {
        // The stage is loaded anew for each play, as its goals and its moves are overwritten
        // below.
        var file = Load(row);
        file.Objectives = [goal];
        file.MaxActionCount = MOVES;
        using var trial = new StageTrial(StagePlayInfo.CreateWithRow(row), file);
        // The time limit of 300 * 60 = 18000 game seconds ends a play that hangs before its moves
        // are used up.
        for (var end = Time.Now + MOVES * 60; !trial.Stage.IsFinished && Time.Now < end; host.Step(FRAME))
            if (trial.IsReady)
                move(trial);
        // A play that isn't won counts as 300 moves, so failures raise the average instead of
        // dropping out of it.
        return trial.Stage.Success ? trial.Stage.ActionCount : MOVES;
    }
}
