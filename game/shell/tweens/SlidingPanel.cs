using System.Collections;

namespace Varnok;

/// <summary>A rectangle that slides into the window and out again. A new call replaces the movement that is under way.</summary>
public sealed class SlidingPanel : ResettableEntity
{
    const float SHOW_SECONDS = 0.8f, HIDE_SECONDS = 0.6f;

    readonly RectTransform tr;
    readonly Func<Vector2> hidden, shown;

    [Managed] Chore? slide;

    /// <summary>Makes a hidden panel. The functions return its positions for each slide, as the window may have changed.</summary>
    public SlidingPanel(RectTransform tr, Func<Vector2> hidden, Func<Vector2> shown)
    {
        (this.tr, this.hidden, this.shown) = (tr, hidden, shown);
        Setup();
    }

    public SlidingPanel(RectTransform tr, Vector2 hidden, Vector2 shown) : this(tr, () => hidden, () => shown) { }

    public bool IsSliding => slide is { IsExecuting: true };

    /// <param name="arrived">Called when the panel has arrived, but not when another call replaces the movement.</param>
    public void Show(bool immediately = false, Action? arrived = null) => Slide(hidden(), shown(), immediately ? 0 : SHOW_SECONDS, arrived);

    /// <summary>Slides the panel out of the window.</summary>
    public void Hide(bool immediately = false, Action? arrived = null) => Slide(tr.AnchoredPosition, hidden(), immediately ? 0 : HIDE_SECONDS, arrived);

    protected override bool OnSetup()
    {
        tr.AnchoredPosition = hidden();
        return true;
    }

    protected override void OnCleanup() { }

    void Slide(Vector2 from, Vector2 to, float seconds, Action? arrived)
    {
        slide.CancelIfNotOnStack();
        slide = Chore.Create(Move());
        slide.Execute();

        IEnumerator Move()
        {
            // The buttons on the panel may be the only way on.
            yield return AtEnd.GoOn(() =>
            {
                tr.AnchoredPosition = to;
                arrived?.Invoke();
            });
            yield return TweenAnimation.Slide(tr, from, to, seconds, Easing.ExpoOut);
        }
    }
}
