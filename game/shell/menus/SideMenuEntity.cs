using System.Collections;

namespace Varnok;

/// <summary>A button of the town's menu that slides in from the left or right edge.</summary>
public abstract class SideMenuEntity : MenuEntity
{
    const float SHOW_DURATION = 0.3f, HIDE_DURATION = 0.15f;

    public abstract float ShowX { get; }
    public abstract float HideX { get; }

    protected override void Show() => SetX(ShowX);
    protected override void Hide() => SetX(HideX);
    protected override IEnumerator ShowAnimation() => TweenAnimation.SlideX(RectTr, HideX, ShowX, SHOW_DURATION, Easing.BackOut);
    protected override IEnumerator HideAnimation() => TweenAnimation.SlideX(RectTr, ShowX, HideX, HIDE_DURATION, Easing.Linear);

    protected void SetX(float x) => RectTr.AnchoredPosition = RectTr.AnchoredPosition with { X = x };
}
