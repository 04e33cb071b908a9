using System.Collections;

namespace Varnok;

/// <summary>A panel beside the board, which slides off the screen when the stage is won.</summary>
public abstract class SidePanel : ResettableEntity
{
    const float SLIDE_TIME = 0.7f;

    protected abstract RectTransform Panel { get; }

    /// <summary>The side of the screen: -1 for the left, 1 for the right.</summary>
    protected abstract int Side { get; }

    /// <summary>The position just outside the screen. It includes the margin that the canvas may keep to the screen's edge.</summary>
    protected float HiddenX
    {
        get
        {
            var canvas = (RectTransform)Panel.Parent!;
            var margin = (((RectTransform)canvas.Parent!).Rect.width - canvas.Rect.width) / 2;
            return Side * (margin + Panel.Rect.width);
        }
    }

    protected override bool OnSetup()
    {
        Panel.AnchoredPosition = Panel.AnchoredPosition with { X = 0 };
        return true;
    }

    protected IEnumerator Slide(float from, float to, Func<float, float> easing) => TweenAnimation.SlideX(Panel, from, to, SLIDE_TIME, easing);

    [Handler] IEnumerator Handler(StageFinishDirect.RemainTurnUseStepFinished msg) => Slide(Panel.AnchoredPosition.X, HiddenX, Easing.QuintIn);
}
