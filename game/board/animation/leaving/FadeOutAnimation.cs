using System.Collections;

namespace Varnok;

/// <summary>Lets the piece swell slightly, then shrink and fade, as most matched pieces do.</summary>
public class FadeOutAnimation : TileDestroyAnimation
{
    /// <summary>Seconds before the piece begins to fade.</summary>
    public float Delay { get; set; }
    public override bool IsReusable => true;

    protected override IEnumerator Start()
    {
        UseAlpha = true;
        (Scale, Alpha) = (Vector3.One, 1);
        yield return WaitFor.GameSeconds(Delay);
        for (var phase = Phase(0.3f); !phase.IsIntervalOver;)
        {
            Alpha = 1 - Easing.BackIn(phase.IntervalRate01);
            Scale = new(Alpha);
            yield return WaitFor.Update();
        }
    }
}
