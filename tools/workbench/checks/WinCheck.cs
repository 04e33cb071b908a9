/*
 * Plays each stage in the given range once and prints whether it was won. Run opens one engine and
 * loads the scene, then Win steps that engine until the stage finishes or time runs out, making a
 * move through Soak whenever the board is ready.
 */
namespace Workbench;

/// <summary>
/// Plays main stages with random moves, without tools and with far more moves than they allow. A stage that isn't won this way has a goal
/// that can hardly be reached.
/// </summary>
[Command("--check-wins FIRST LAST", "names the main stages that random moves do not win, given plenty", Brief = "1 1")]
public static class WinCheck
{
    const int MOVES = 600;
    const float LONGEST_PLAY = MOVES * 10;

    public static int Run(Arguments arguments)
    {
        if (arguments.Values("--check-wins") is not [var firstText, var lastText] || !int.TryParse(firstText, out var first) || !int.TryParse(lastText, out var last) || last < first)
            throw new UsageException("--check-wins wants the first and the last stage, such as 1 80");
        var options = Launch.HeadlessOptions(arguments);
        using var host = new EngineHost(options);
        host.LoadFirstScene("StageTrial");
        List<StagePlayInfo> stages = [];
        // All numbers are looked up before the first play, so a gap in the range ends the check
        // early.
        for (var number = first; number <= last; number++)
            stages.Add(StagePlayInfo.CreateFrom(StagePlayInfo.MAIN_GROUP, number) ?? throw new UsageException($"There is no stage {number}"));
        var random = Chance.FromSeed((int)(options.Seed ?? 1));
        // Count goes on after a loss. The stages share one random sequence, so the moves in one
        // depend on those played before it.
        var lost = stages.Count(info => !Win(host, info, random));
        return lost == 0 ? 0 : 1;
    }

    static bool Win(EngineHost host, StagePlayInfo info, Random random)
    {
        var file = StageFile.Load(info.StageFileName, noDetail: false, loadFromHdd: false)!;
        var given = file.MaxActionCount;
        file.MaxActionCount = MOVES;
        using var trial = new StageTrial(info, file);
        for (var end = Time.Now + LONGEST_PLAY; !trial.Stage.IsFinished && Time.Now < end; host.Step())
            if (trial.IsReady)
                Soak.MoveAtRest(trial, random);
        // A stage that finishes without a single move does not count as won.
        var isWon = trial.Stage is { Success: true, ActionCount: > 0 };
        Console.WriteLine($"{info.StageId} gives {given} moves: {(isWon ? "won" : "NOT WON")} after {trial.Stage.ActionCount}");
        return isWon;
    }
}
