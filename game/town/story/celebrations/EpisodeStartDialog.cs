/*
 * Plays the opening of an episode: a slate folds in, and hearts fly from it to the heart counter.
 * Show hands a new dialog to DialogModule; the base class runs ShowContents within its opening and
 * HideContents within its closing. ShowContents ends with RefillHeart, and the base accepts clicks
 * only after that. RefillHeart passes FlyToTargetTween to FlyHearts as the path of the cloned
 * hearts.
 */
using System.Collections;

namespace Varnok;

/// <summary>Announces an episode. The lives that it brings are given already, and fly to their counter.</summary>
public class EpisodeStartDialog : EpisodeDialog
{
    const float HEART_STATUS_SHOW_DELAY = 0.2f, HEART_STATUS_STAY_DURATION = 1, HEART_STATUS_HIDE_DELAY = 1;
    const float HEART_POP_DURATION = 0.4f, HEART_HOVER_DURATION = 0.2f, HEART_FLY_DURATION = 0.5f;

    [Injection] readonly HeartStatus heartStatus = null!;

    public override string TemplateName => "UI/EpisodeStartDialog";

    public static EpisodeStartDialog Show(DialogOptions options)
    {
        var dialog = new EpisodeStartDialog { Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override IEnumerator ShowContents()
    {
        new PlayerStatus.SetEnableCall { Tag = Tag, EnableStatus = StatusType.None }.Dispatch();
        SoundModule.PlaySound("DayStart_jingle");
        var heartTr = Tr.FindChildByPath<RectTransform>("Slate/Heart")!;
        heartTr.SetActive(false);
        Tr.SetChildActiveByName("Caption", active: false);
        yield return DialogAnimation.FoldIn(Tr);
        // Runs beside RefillHeart, not before it. The pop takes 0.5 seconds and RefillHeart first
        // waits 0.2 + 1 = 1.2, so the heart has its full size before others leave it.
        chores.ExecuteAndAdd(PopUp, (Transform)heartTr);
        yield return RefillHeart(heartTr);
    }

    protected override IEnumerator HideContents()
    {
        // Happens at the call itself, before the slate starts to fold: without a yield, this
        // method is no iterator and just returns FoldOut's enumerator.
        heartStatus.SetTrackMode(isTrackMode: true);
        return DialogAnimation.FoldOut(Tr);
    }

    IEnumerator RefillHeart(RectTransform heartTr)
    {
        new PlayerStatus.SetVisibleCall { Tag = Tag, VisibleStatus = StatusType.None, ForcedVisibleStatus = StatusType.Heart }.Dispatch();
        yield return WaitFor.GameSeconds(HEART_STATUS_SHOW_DELAY + HEART_STATUS_STAY_DURATION);
        SoundModule.PlaySound("EpisodeClear");
        // With two lives short of the maximum, FlyHearts gets 2. At zero or below, the flight is
        // skipped, but the caption and the final wait still follow.
        var missing = Heart.MAX_COUNT - heartStatus.HeartState.Count;
        if (missing > 0) yield return heartStatus.FlyHearts(heartTr, missing, heartStatus.CountLanded, FlyToTargetTween);
        Tr.SetChildActiveByName("Caption", active: true);
        yield return WaitFor.GameSeconds(HEART_STATUS_HIDE_DELAY);
        new PlayerStatus.SetVisibleCall { Tag = Tag }.Dispatch();
    }

    /// <summary>Lets a heart pop out of the slate, hover, and then dart to its counter.</summary>
    static IEnumerator FlyToTargetTween(RectTransform cloned, RectTransform target)
    {
        var start = cloned.Position;
        var size = cloned.Rect.Size;
        var hover = start + new Vector3(EngineRandom.ForLooks.Range(-0.25f, 0.25f), 0.5f + EngineRandom.ForLooks.Range(-0.15f, 0.15f), 0);
        yield return TweenAnimation.Over(HEART_POP_DURATION, Easing.BackOut, eased =>
        {
            cloned.Position = Vector3.Lerp(start, hover, eased);
            // The scale grows from zero, and BackOut briefly carries it past the counter's scale.
            cloned.LocalScale = target.LocalScale * eased;
            cloned.SizeDelta = Vector2.Lerp(size, target.Rect.Size, eased);
        });
        yield return WaitFor.GameSeconds(HEART_HOVER_DURATION);
        // Reads the target's position at each step, so the heart still arrives if the counter
        // moves meanwhile.
        yield return TweenAnimation.Over(HEART_FLY_DURATION, Easing.QuartIn, eased => cloned.Position = Vector3.Lerp(hover, target.Position, eased));
    }
}
