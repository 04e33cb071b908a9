using System.Collections;

namespace Varnok;

/// <summary>How most matched pieces go: a last swell, then away.</summary>
public class FadeOutAnimation : TileDestroyAnimation
{
    readonly float delay;

    public FadeOutAnimation(bool useScale, float delay)
    {
        (UseScale, UseAlpha) = (useScale, true);
        this.delay = delay;
    }

    protected override IEnumerator Start()
    {
        (Scale, Alpha) = (Vector3.One, 1);
        yield return WaitFor.GameSeconds(delay);
        for (var phase = Phase(0.3f); !phase.IsIntervalOver;)
        {
            Alpha = 1 - Easing.BackIn(phase.IntervalRate01);
            Scale = new(Alpha);
            yield return WaitFor.Update();
        }
    }
}
