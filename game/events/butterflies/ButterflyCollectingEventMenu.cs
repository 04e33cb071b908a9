/*
 * Keeps the town's button in step with the hunt's state, which it reads from the event module and
 * doesn't store. A StateChanged message leads to Redraw, and a click sends a manual OpenDialogReq
 * back to the module.
 */
using System.Collections;
using HuntState = Varnok.ButterflyCollectingEventModule.State;

namespace Varnok;

/// <summary>The town's button for the butterfly hunt. Shows the progress up to ten butterflies, and then the time left.</summary>
public class ButterflyCollectingEventMenu : EventMenuSlot
{
    const string TEMPLATE = "Town/Menu/ButterflyCollection";

    [Template(TEMPLATE, CANVAS, "ButterflyCollection")] public override RectTransform RectTr { get; set; } = null!;
    [Template(TEMPLATE)] public override Button Button { get; set; } = null!;
    [Template(TEMPLATE, ChildPath = "ProgressBar")] readonly ProgressBar progressBar = null!;
    [Template(TEMPLATE, ChildPath = "ProgressBar/Text")] readonly Text progressText = null!;

    [Injection] readonly ButterflyCollectingEventModule eventModule = null!;

    protected override TimeSpan RemainTime => eventModule.RemainTime;

    /// <summary>
    /// A hunt whose time is over stays visible while a reward waits, so that the player can still
    /// open it.
    /// </summary>
    public override bool IsDisplayable() => eventModule.GetEventState() is not (HuntState.None or HuntState.Ended);

    protected override void Redraw()
    {
        var isWarmUp = eventModule.GetEventState() == HuntState.Enter;
        progressBar.SetActive(isWarmUp);
        RectTr.SetChildActiveByName("Timer", !isWarmUp);
        base.Redraw();
        // Integer division: 7 butterflies give 70, and 13 give 130, clamped to 100. The state
        // depends on the last seen count instead, so the bar can stand at 100 % until the dialog
        // has been shown.
        var percent = Math.Clamp(100 * eventModule.CollectedCount / ButterflyCollectingEventModule.ENTER_RANKING_COUNT, 0, 100);
        progressBar.Value = MathF.Pow(percent / 100f, ButterflyCollectingEventDialog.EXPO);
        progressText.Value = $"{percent} %";
    }

    /// <summary>
    /// TryClearEvent keeps the data of a player with ten or more butterflies, because FinishEvent
    /// still needs it.
    /// </summary>
    protected override void OnLapsed() => eventModule.TryClearEvent();

    [Handler]
    void Handler(ButterflyCollectingEventModule.StateChanged msg)
    {
        // After the data is cleared the state is None, and there is nothing left to draw.
        if (IsDisplayable()) Redraw();
    }

    [Handler("TownMenuCanvas/ButterflyCollection", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg) => Open(new ButterflyCollectingEventModule.OpenDialogReq { Manual = true });
}
