/*
 * Measures the dark part of the journeys between town and stage, in real time and in processor
 * time. Each round goes into the stage with the number of the round and back, and Travel settles
 * the new place before the next journey starts.
 */
using System.Diagnostics;

namespace Workbench;

/// <summary>Measures how long the screen stays dark between town and stage, without the curtain's own movement.</summary>
[Bench("travel", "the dark between town and stage, and back")]
static class TravelBench
{
    const int Rounds = 3;

    public static int Run(Arguments arguments) => TownRun.With(arguments, host =>
    {
        for (var round = 1; round <= BenchLine.Times(Rounds); round++)
        {
            var stage = StagePlayInfo.CreateFrom(StagePlayInfo.MAIN_GROUP, round)!;
            Travel(host, $"{round}: into the stage", new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = stage });
            Travel(host, $"{round}: back to the town", new AppStateModule.ExitCall());
        }
        return 0;
    });

    static void Travel(EngineHost host, string what, MessageBase call)
    {
        call.Dispatch();
        var (dark, work) = (0.0, 0f);
        // wasOn remembers that the transition has begun. Without it the loop could end at once,
        // before the curtain starts to move.
        for (var (last, wasOn) = (Stopwatch.GetTimestamp(), false); !wasOn || TransitionManager.OnTransition;)
        {
            wasOn |= TransitionManager.OnTransition;
            // Decided before the step, so a frame counts when it begins in the dark.
            var isDark = wasOn && TransitionManager.DarkStartTime > 0;
            var now = Stopwatch.GetTimestamp();
            var seconds = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            host.Step((float)seconds);
            if (!isDark) continue;
            // Measured from just before the step, so this adds the length of that one frame.
            dark += Stopwatch.GetElapsedTime(now).TotalSeconds;
            work += FrameStats.WorkMs + FrameStats.GraphicsWorkMs;
        }
        BenchLine.Print(what, dark, "s", goal: 1);
        BenchLine.Print("processor time in it", work / 1000, "s", null);
        TitleBench.Settle(host);
    }
}
