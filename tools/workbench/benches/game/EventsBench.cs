/*
 * Measures the town's two groups of events while unfolded, then the ranking dialog of the
 * butterfly hunt while its list scrolls. TownRun.With gets the measurement as a callback, and a
 * second one for the title that moves the clock three days ahead. JoinEvents must come first,
 * since it starts the hunt whose ranking is shown at the end. The goals are only printed: the run
 * returns 0 whatever the numbers are.
 */
using System.Collections;

namespace Workbench;

/// <summary>
/// Measures the town on the fourth day of a round of events, when each group has two of them, and the ranking of the butterfly hunt with
/// its fifty rows.
/// </summary>
[Bench("events", "both groups of events unfolded, and the ranking while it scrolls")]
static class EventsBench
{
    const int Frames = 600, FramesToLoadPortraits = 240;

    public static int Run(Arguments arguments) => TownRun.With(arguments, host =>
    {
        JoinEvents();
        MeasureGroups(host);
        MeasureRanking(host);
        return 0;
    }, atTitle: () => Time.Skip(TimeSpan.FromDays(3)));

    /// <summary>Joins all events without showing their announcements.</summary>
    static void JoinEvents()
    {
        AccountLine.Win(stage: 25);
        new EventScheduleModule.EventInfoUpdated().Dispatch();
        GameSystem.FindModule<SpecialCostumeEventModule>()!.UpdateEvent(finishOnly: false);
        GameSystem.FindModule<TailorClassEventModule>()!.UpdateEvent(finishOnly: false);
        var hunt = GameSystem.FindModule<ButterflyCollectingEventModule>()!;
        // The end is counted from the game's clock as it stands now, so the hunt has its four days
        // in spite of the days skipped.
        hunt.StartEvent("bench", TimeModule.UtcNow(), TimeModule.UtcNow().AddDays(4));
        hunt.UpdateRanking();
    }

    static void MeasureGroups(EngineHost host)
    {
        TitleBench.Settle(host);
        EntitySystem.Get<RegularEventGroupMenu>()!.Expand(instant: true, force: true);
        EntitySystem.Get<SeasonEventGroupMenu>()!.Expand(instant: true, force: true);
        BenchLine.Print("buttons of events", EntitySystem.GetSnapshotList<EventMenuSlot>().Count(slot => slot.IsVisible), "", 3, more: true);
        BenchLine.Frames(host, Frames, "both groups unfolded", 2);
        BenchLine.Print("draw calls", FrameStats.DrawCalls, "", 60);
    }

    static void MeasureRanking(EngineHost host)
    {
        var dialog = ButterflyCollectingEventRankingDialog.Show(DialogOptions.AutoCloseChildDialog);
        // These frames pass unmeasured, to keep the loading of portraits out of the scrolling
        // figures.
        for (var i = 0; i < FramesToLoadPortraits; i++) host.Step();

        var mostCalls = 0;
        // The chore moves the list while BenchLine.Frames runs the host, and hands its result back
        // through the captured mostCalls.
        Chore.Execute(Scroll(dialog.Tr.FindChildByName<ScrollRect>("ScrollRect")!));
        BenchLine.Frames(host, Frames, "scrolling", 2);
        BenchLine.Print("draw calls at most", mostCalls, "", 60);

        IEnumerator Scroll(ScrollRect list)
        {
            while (true)
            {
                list.VerticalPosition = 0.5f + MathF.Sin(Time.Now) / 2;
                yield return null;
                mostCalls = Math.Max(mostCalls, FrameStats.DrawCalls);
            }
        }
    }
}
