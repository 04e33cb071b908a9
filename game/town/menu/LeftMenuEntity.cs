using System.Collections;

namespace Varnok;

/// <summary>A button of the column at the town's left edge.</summary>
public abstract class LeftMenuEntity : MenuEntity
{
    const float SHOW_X = 75, HIDE_X = -125;

    protected override void Show() => RectTr.AnchoredPosition = RectTr.AnchoredPosition with { X = SHOW_X };
    protected override void Hide() => RectTr.AnchoredPosition = RectTr.AnchoredPosition with { X = HIDE_X };
    protected override IEnumerator ShowAnimation() => TweenAnimation.SlideX(RectTr, HIDE_X, SHOW_X, 0.3f, Easing.BackOut);
    protected override IEnumerator HideAnimation() => TweenAnimation.SlideX(RectTr, SHOW_X, HIDE_X, 0.15f, Easing.Linear);

    /// <summary>False for a click that came too late; any other sounds and is told of.</summary>
    protected bool AcceptClick()
    {
        if (!IsVisible) return false;
        SoundModule.PlaySound("ButtonClick");
        SelectedMsg.Dispatch();
        return true;
    }
}
