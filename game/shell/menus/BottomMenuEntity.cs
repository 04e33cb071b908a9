using System.Collections;

namespace Varnok;

/// <summary>A button of the town's menu that slides in from below the screen.</summary>
public abstract class BottomMenuEntity : MenuEntity
{
    const float SHOW_Y = 20, HIDE_Y = -140, SHOW_DURATION = 0.3f, HIDE_DURATION = 0.15f;

    /// <summary>The hidden position. A button in the second row, whose pivot lies below it, has to move further.</summary>
    float HiddenY => HIDE_Y + RectTr.Pivot.Y * RectTr.Rect.height;

    protected override void Show() => RectTr.AnchoredPosition = At(SHOW_Y);
    protected override void Hide() => RectTr.AnchoredPosition = At(HiddenY);
    protected override IEnumerator ShowAnimation() => TweenAnimation.Slide(RectTr, At(HiddenY), At(SHOW_Y), SHOW_DURATION, Easing.BackOut);
    protected override IEnumerator HideAnimation() => TweenAnimation.Slide(RectTr, At(SHOW_Y), At(HiddenY), HIDE_DURATION, Easing.Linear);

    Vector2 At(float y) => RectTr.AnchoredPosition with { Y = y };
}
