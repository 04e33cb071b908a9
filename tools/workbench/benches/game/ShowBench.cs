/*
 * Plays the whole game up to a stage, measures the resting board, then forces a win and measures
 * the bonus phase and the summary. Record steps the host until a condition holds and collects the
 * figures of the frames, and Print reduces such a list to four lines. The order follows the state
 * of the stage: it must be stable before the moves are cut, and clearing must have begun before
 * the bonus phase is recorded.
 */
namespace Workbench;

/// <summary>Measures the end of a won stage in the whole game, and the board at rest before it.</summary>
[Bench("show", "a bonus phase of 15 leftover moves, and the summary with its fireworks")]
public static class ShowBench
{
    const string STAGE = "Main_012";
    const int LEFTOVER_MOVES = 15, SUMMARY_FRAMES = 600, RESTING_FRAMES = 120;

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.GameOptions(arguments));
        Measure(host);
        return 0;
    }

    static void Measure(EngineHost host)
    {
        host.LoadFirstScene("Main");
        SlowFrames.Watch();
        TitleBench.RunUntil(host, "TitleCanvas/TownButton");
        TutorialOptions.IsTutorialOn = false;
        while (!GameSystem.FindModule<ServerModule>()!.IsOpened || TransitionManager.OnTransition) host.Step();
        TitleBench.Settle(host);
        new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateWithId(STAGE) }.Dispatch();
        Record(host, until: () => StageInputModule.IsEnabled && EntitySystem.Get<Stage>() is { IsStable: true });

        // Hints would come and go during the measurement.
        EntitySystem.Get<Adviser>()!.SetActive(active: false, startAdvise: false);
        TitleBench.Settle(host);
        BenchLine.Frames(host, RESTING_FRAMES, "stage at rest", goal: 2);

        var stage = EntitySystem.Get<Stage>()!;
        // Spends all moves but 15: with 25 remaining, it consumes 10.
        stage.ConsumeActionCount(stage.RemainActionCount - LEFTOVER_MOVES);
        new Stage.DevForceFinish { Success = true }.Dispatch();
        // This list is dropped. The call only brings the stage to the start of its clearing.
        Record(host, until: () => stage.IsStageClearProcessing);
        Print("bonus phase", Record(host, until: () => stage.IsPaused));
        var left = SUMMARY_FRAMES;
        // The counter is compared before it drops, so the condition is false 600 times and exactly
        // 600 frames are recorded.
        Print("summary", Record(host, until: () => left-- == 0));
    }

    /// <summary>
    /// Returns an empty list when the condition holds at once, and has no time limit of its own.
    /// </summary>
    static List<(float Ms, float WorkMs, int DrawCalls)> Record(EngineHost host, Func<bool> until)
    {
        List<(float, float, int)> frames = [];
        while (!until())
        {
            host.Step();
            frames.Add((FrameStats.EngineMs, FrameStats.WorkMs + FrameStats.GraphicsWorkMs, FrameStats.DrawCalls));
        }
        return frames;
    }

    static void Print(string what, List<(float Ms, float WorkMs, int DrawCalls)> frames)
    {
        // Tuples compare by their first element first, so this sorts by Ms: the middle entry is
        // the median and the last the slowest. The list needs at least one frame. The other two
        // maxima are searched separately, as they may belong to other frames.
        frames.Sort();
        BenchLine.Print($"{what}: a frame", frames[frames.Count / 2].Ms, "ms", goal: 2);
        BenchLine.Print("the slowest of them", frames[^1].Ms, "ms", goal: 16);
        BenchLine.Print("most processor time in a frame", frames.Max(frame => frame.WorkMs), "ms", goal: 16);
        BenchLine.Print("draw calls at most", frames.Max(frame => frame.DrawCalls), "", goal: 80);
    }
}
