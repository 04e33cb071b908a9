using System.Collections;

namespace Varnok;

/// <summary>How dialogs come and go. Those with a background end when both are done.</summary>
public static class DialogAnimation
{
    public const float DIALOG_ANIMATION_DURATION = 0.4f;
    public const float BACKGROUND_ANIMATION_DURATION = 0.2f;

    static readonly Vector3 rest = Vector3.One;
    static readonly Vector3 small = new(0.25f, 0.25f, 1);
    static readonly Vector3 large = new(3, 3, 1);
    static readonly Vector3 folded = new(1, 0.25f, 1);

    public static IEnumerator ZoomIn(RectTransform tr) => ScaleAnim(tr, small, rest, Easing.BackOut, DIALOG_ANIMATION_DURATION);
    public static IEnumerator ZoomOut(RectTransform tr) => ScaleAnim(tr, rest, small, Easing.BackIn, DIALOG_ANIMATION_DURATION);

    /// <summary>Comes in, from far too large.</summary>
    public static IEnumerator ZoomOut2(RectTransform tr) => ScaleAnim(tr, large, rest, Easing.BackOut, DIALOG_ANIMATION_DURATION);
    public static IEnumerator FoldIn(RectTransform tr) => ScaleAnim(tr, folded, rest, Easing.BackOut, DIALOG_ANIMATION_DURATION);
    public static IEnumerator FoldOut(RectTransform tr) => ScaleAnim(tr, rest, folded, Easing.BackIn, DIALOG_ANIMATION_DURATION);

    public static IEnumerator ZoomIn(RectTransform tr, CanvasGroup bgCg, bool bgIn) => Both(ZoomIn(tr), Background(bgCg, bgIn));
    public static IEnumerator FoldIn(RectTransform tr, CanvasGroup bgCg, bool bgIn) => Both(FoldIn(tr), Background(bgCg, bgIn));
    public static IEnumerator ZoomOut(RectTransform tr, CanvasGroup bgCg, bool bgOut) => Both(ZoomOut(tr), Background(bgCg, !bgOut));
    public static IEnumerator ZoomOut2(RectTransform tr, CanvasGroup bgCg, bool bgOut) => Both(ZoomOut2(tr), Background(bgCg, !bgOut));
    public static IEnumerator FoldOut(RectTransform tr, CanvasGroup bgCg, bool bgOut) => Both(FoldOut(tr), Background(bgCg, !bgOut));

    public static IEnumerator ScaleAnim(RectTransform tr, Vector3 from, Vector3 to, Func<float, float> easing, float interval)
    {
        for (var tracker = TimeTracker.Create(interval); !tracker.IsIntervalOver;)
        {
            tr.LocalScale = Vector3.Lerp(from, to, easing(tracker.IntervalRate01));
            yield return WaitFor.Update();
        }
        tr.LocalScale = to;
    }

    /// <summary>Goes on from where an earlier fade has got to.</summary>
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

    /// <summary>Waits first, so that it ends together with a dialog that zooms out.</summary>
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

    static IEnumerator Background(CanvasGroup cg, bool isIn) => isIn ? BackgroundIn(cg, false) : BackgroundOut(cg, false);

    static IEnumerator Both(IEnumerator first, IEnumerator second)
    {
        yield return WaitFor.All(WaitFor.Chore(Chore.Execute(first)), WaitFor.Chore(Chore.Execute(second)));
    }
}
