using System.Collections;

namespace Varnok;

/// <summary>The animations with which dialogs open and close. Those with a background end when both are finished.</summary>
public static class DialogAnimation
{
    public const float DIALOG_ANIMATION_DURATION = 0.4f;
    public const float BACKGROUND_ANIMATION_DURATION = 0.2f;

    static readonly Vector3 rest = Vector3.One;
    static readonly Vector3 small = new(0.25f, 0.25f, 1);
    static readonly Vector3 large = new(3, 3, 1);
    static readonly Vector3 folded = new(1, 0.25f, 1);

    public static IEnumerator ZoomIn(RectTransform tr) => Appear(tr, small);
    public static IEnumerator ZoomOut(RectTransform tr) => Disappear(tr, small);

    /// <summary>Lets a dialog appear by shrinking from three times its size.</summary>
    public static IEnumerator ZoomOut2(RectTransform tr) => Appear(tr, large);
    public static IEnumerator FoldIn(RectTransform tr) => Appear(tr, folded);
    public static IEnumerator FoldOut(RectTransform tr) => Disappear(tr, folded);

    public static IEnumerator ZoomIn(RectTransform tr, CanvasGroup bgCg, bool bgIn) => Both(ZoomIn(tr), Background(bgCg, bgIn));
    public static IEnumerator FoldIn(RectTransform tr, CanvasGroup bgCg, bool bgIn) => Both(FoldIn(tr), Background(bgCg, bgIn));
    public static IEnumerator ZoomOut(RectTransform tr, CanvasGroup bgCg, bool bgOut) => Both(ZoomOut(tr), Background(bgCg, !bgOut));
    public static IEnumerator ZoomOut2(RectTransform tr, CanvasGroup bgCg, bool bgOut) => Both(ZoomOut2(tr), Background(bgCg, !bgOut));
    public static IEnumerator FoldOut(RectTransform tr, CanvasGroup bgCg, bool bgOut) => Both(FoldOut(tr), Background(bgCg, !bgOut));

    public static IEnumerator ScaleAnim(RectTransform tr, Vector3 from, Vector3 to, Func<float, float> easing, float interval) =>
        ScaleAnim(tr, from, to, easing, interval, null);

    /// <summary>Fades the background in, from where an earlier fade has stopped.</summary>
    public static IEnumerator BackgroundIn(CanvasGroup cg, bool autoActive)
    {
        var alpha = cg.Node.ActiveInHierarchy ? cg.Alpha : 0;
        yield return TweenAnimation.Play(new TweenAnimation.Data
        {
            AnimType = TweenAnimation.AnimationType.Alpha,
            CanvasGroup = cg,
            AlphaFrom = alpha,
            AlphaTo = 1,
            Duration = (1 - alpha) * BACKGROUND_ANIMATION_DURATION,
            FuncOnStart = autoActive ? () => cg.SetActive(true) : null,
        });
    }

    /// <summary>Fades the background out after a delay, so that it ends together with the dialog's closing animation.</summary>
    public static IEnumerator BackgroundOut(CanvasGroup cg, bool autoDeactive)
    {
        var duration = cg.Alpha * BACKGROUND_ANIMATION_DURATION;
        yield return TweenAnimation.Play(new TweenAnimation.Data
        {
            AnimType = TweenAnimation.AnimationType.Alpha,
            CanvasGroup = cg,
            AlphaFrom = cg.Alpha,
            AlphaTo = 0,
            Duration = duration,
            Delay = Math.Max(DIALOG_ANIMATION_DURATION - duration, 0),
            FuncOnEnd = autoDeactive ? () => cg.SetActive(false) : null,
        });
    }

    /// <summary>Scales a dialog to its normal size and fades it in at first, as a sudden appearance would look like a fault.</summary>
    static IEnumerator Appear(RectTransform tr, Vector3 from) =>
        ScaleAnim(tr, from, rest, Easing.BackOut, DIALOG_ANIMATION_DURATION, static rate => Math.Min(rate * 4, 1));

    /// <summary>Shrinks a dialog and fades it out, from its current state, as it may still have been opening.</summary>
    static IEnumerator Disappear(RectTransform tr, Vector3 to)
    {
        var opacity = tr.GetComponent<CanvasGroup>()?.Alpha ?? 1;
        return ScaleAnim(tr, tr.LocalScale, to, Easing.BackIn, DIALOG_ANIMATION_DURATION, rate => Math.Min((1 - rate) * 4, opacity));
    }

    static IEnumerator ScaleAnim(RectTransform tr, Vector3 from, Vector3 to, Func<float, float> easing, float interval, Func<float, float>? opacity)
    {
        var group = opacity == null ? null : tr.GetComponent<CanvasGroup>();
        for (var tracker = TimeTracker.Create(interval); !tracker.IsIntervalOver;)
        {
            tr.LocalScale = Vector3.Lerp(from, to, easing(tracker.IntervalRate01));
            if (group) group.Alpha = opacity!(tracker.IntervalRate01);
            yield return WaitFor.Update();
        }
        tr.LocalScale = to;
        if (group) group.Alpha = opacity!(1);
    }

    static IEnumerator Background(CanvasGroup cg, bool isIn) => isIn ? BackgroundIn(cg, false) : BackgroundOut(cg, false);

    static IEnumerator Both(IEnumerator first, IEnumerator second)
    {
        yield return WaitFor.All(WaitFor.Chore(Chore.Execute(first)), WaitFor.Chore(Chore.Execute(second)));
    }
}
