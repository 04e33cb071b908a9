using System.Collections;

namespace Varnok;

/// <summary>A panel beside the board. It slides off its side of the screen when the play is won.</summary>
public abstract class SidePanel : ResettableEntity
{
    const float SLIDE_TIME = 0.7f;

    protected abstract RectTransform Panel { get; }

    /// <summary>-1 at the left, 1 at the right.</summary>
    protected abstract int Side { get; }

    protected override bool OnSetup()
    {
        Place(0);
        return true;
    }

    void Place(float x) => Panel.AnchoredPosition = Panel.AnchoredPosition with { X = x };

    [Handler]
    IEnumerator Handler(StageFinishDirect.RemainTurnUseStepFinished msg)
    {
        // The canvas may keep clear of the screen's edges.
        var canvas = (RectTransform)Panel.Parent!;
        var margin = (((RectTransform)canvas.Parent!).Rect.width - canvas.Rect.width) / 2;
        var (from, to) = (Panel.AnchoredPosition.X, Side * (margin + Panel.Rect.width));
        for (var time = TimeTracker.Create(SLIDE_TIME, ClockType.EngineFrameTime); !time.IsIntervalOver;)
        {
            Place(float.Lerp(from, to, Easing.QuintIn(time.IntervalRate01)));
            yield return WaitFor.Update();
        }
        Place(to);
    }
}
