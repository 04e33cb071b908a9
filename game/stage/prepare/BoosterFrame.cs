/*
 * Switches the parts of one booster's button to match a Look, and counts down the time for which
 * the booster is free. Show sets the whole appearance and stops a running countdown, so StartTimer
 * has to come after it. When the time is over, the countdown calls back its owner, which decides
 * what to show next.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows one of the three boosters in the dialog before a stage.</summary>
sealed class BoosterFrame(Transform tr, int index)
{
    static readonly Color locked = new(0.5f, 0.5f, 0.5f, 0.35f), missing = new(1, 1, 1, 0.45f);

    readonly Image picture = tr.FindChildByPath<Image>("BoosterFrame/BoosterImage")!;
    Chore? timerChore;

    /// <summary>
    /// Deselected and Empty share a background, but Empty dims the picture. Infinited uses the
    /// Selected part with the infinity sign in place of the check mark.
    /// </summary>
    public enum Look { Locked, Deselected, Empty, Selected, Infinited }

    public Button Button { get; } = tr.GetComponent<Button>()!;
    public Vector3 FocusAnchor => tr.FindChildByPath("FocusAnchor")!.Position;

    public void Show(Look look)
    {
        StopTimer();
        tr.SetChildActiveByPath("BoosterFrame/BgLocked", look == Look.Locked);
        tr.SetChildActiveByPath("BoosterFrame/BgDeselected", look is Look.Deselected or Look.Empty);
        tr.SetChildActiveByPath("BoosterFrame/BgSelected", look == Look.Selected);
        tr.SetChildActiveByPath("BoosterFrame/BgInfinited", look == Look.Infinited);
        tr.SetChildActiveByPath("Locked", look == Look.Locked);
        tr.SetChildActiveByPath("Deselected", look == Look.Deselected);
        tr.SetChildActiveByPath("Empty", look == Look.Empty);
        tr.SetChildActiveByPath("Selected", look is Look.Selected or Look.Infinited);
        tr.SetChildActiveByPath("Selected/Check", look == Look.Selected);
        tr.SetChildActiveByPath("Selected/Infinity", look == Look.Infinited);
        // Stays hidden until CountDown turns it on.
        tr.SetChildActiveByPath("Selected/Infinity/Timer", false);
        tr.FindChildByPath<Text>("Deselected/Text")!.Value = $"{SyncResources.BoosterIndexToCount(index)}";
        picture.Color = look switch { Look.Locked => locked, Look.Empty => missing, _ => Color.White };
    }

    /// <summary>Shows which stage unlocks the booster; null hides the text.</summary>
    public void ShowUnlockStage(int? stageNumber) =>
        TextExForLocalize.SetText(tr.FindChildByPath<Text>("Locked/Text")!, stageNumber == null ? "" : I18N.GetFormatText("label_unlockStage", stageNumber));

    /// <summary>Shows how long the booster is still free, until <see cref="Show"/> is called.</summary>
    public void StartTimer(Action whenOver) => timerChore = Chore.Execute(CountDown, whenOver);

    /// <summary>
    /// The callback at the end of CountDown may call Show and so get here while the countdown
    /// itself is still running; it isn't cancelled then.
    /// </summary>
    public void StopTimer() => timerChore.CancelIfNotOnStack();

    IEnumerator CountDown(Action whenOver)
    {
        var item = InfiniteBooster.TranslateInfiniteItem(index);
        tr.SetChildActiveByPath("Selected/Infinity/Timer", true);
        // The time is checked once per game second, so the callback can come up to about a second
        // late. If no free time is left at the start, it comes without any wait.
        while (InfiniteBooster.IsInfiniteTime(item))
        {
            TextExForLocalize.SetText(tr.FindChildByPath<Text>("Selected/Infinity/Timer/Text")!, InfiniteBooster.GetInfiniteRemainTimeString(item));
            yield return WaitFor.GameSeconds(1);
        }
        whenOver();
    }
}
