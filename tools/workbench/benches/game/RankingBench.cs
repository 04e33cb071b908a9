/*
 * Measures the butterfly ranking while it scrolls over the town, with a hunt started just for
 * this. The dialog first gets 240 unmeasured frames for its portraits. Then a chore sweeps the
 * list while BenchLine.Frames runs the host, and reports the highest draw calls through a captured
 * variable.
 */
using System.Collections;

namespace Workbench;

/// <summary>The fifty rows of the butterfly hunt, over the town.</summary>
[Bench("ranking", "the butterfly ranking while it scrolls")]
static class RankingBench
{
    const int Frames = 600, FramesToLoadPortraits = 240;

    public static int Run(Arguments arguments) => TownRun.With(arguments, host =>
    {
        var hunt = GameSystem.FindModule<ButterflyCollectingEventModule>()!;
        hunt.StartEvent("bench", TimeModule.UtcNow(), TimeModule.UtcNow().AddDays(4));
        hunt.UpdateRanking();
        var dialog = ButterflyCollectingEventRankingDialog.Show(DialogOptions.AutoCloseChildDialog);
        for (var i = 0; i < FramesToLoadPortraits; i++) host.Step();

        var mostCalls = 0;
        Chore.Execute(Scroll(dialog.Tr.FindChildByName<ScrollRect>("ScrollRect")!));
        BenchLine.Frames(host, Frames, "scrolling", 2);
        BenchLine.Print("draw calls at most", mostCalls, "", 60);
        return 0;

        IEnumerator Scroll(ScrollRect list)
        {
            while (true)
            {
                // The sine is halved and shifted to stay within 0 and 1: a sine of -1 gives 0, and
                // 1 gives 1.
                list.VerticalPosition = 0.5f + MathF.Sin(Time.Now) / 2;
                yield return null;
                mostCalls = Math.Max(mostCalls, FrameStats.DrawCalls);
            }
        }
    });
}
