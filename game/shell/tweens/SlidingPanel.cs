namespace Varnok;

/// <summary>A rectangle that slides in from beyond an edge of the window, and out again. The later order takes the place of the earlier.</summary>
public sealed class SlidingPanel : ResettableEntity
{
    const float SHOW_SECONDS = 0.8f, HIDE_SECONDS = 0.6f;

    readonly RectTransform tr;
    readonly Func<Vector2> hidden, shown;

    [Managed] Chore? slide;

    /// <summary>The places are asked for each slide, since the window may have changed. It begins hidden.</summary>
    public SlidingPanel(RectTransform tr, Func<Vector2> hidden, Func<Vector2> shown)
    {
        (this.tr, this.hidden, this.shown) = (tr, hidden, shown);
        Setup();
    }

    public SlidingPanel(RectTransform tr, Vector2 hidden, Vector2 shown) : this(tr, () => hidden, () => shown) { }

    public bool IsSliding => slide is { IsExecuting: true };

    /// <param name="arrived">Not called when another order comes first.</param>
    public void Show(bool immediately = false, Action? arrived = null) => Slide(hidden(), shown(), immediately ? 0 : SHOW_SECONDS, arrived);

    /// <inheritdoc cref="Show"/>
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
        slide = Chore.Execute(TweenAnimation.PlayTween, new TweenAnimation.Data
        {
            AnimType = TweenAnimation.AnimationType.AnchoredPosition,
            RectTr = tr,
            AnchoredPositionFrom = new(from, 0),
            AnchoredPositionTo = new(to, 0),
            Duration = seconds,
            EasingFunc = Easing.ExpoOut,
            FuncOnEnd = arrived,
        });
    }
}
