using System.Collections;

namespace Varnok;

/// <summary>Comes into sight, and grows if asked to.</summary>
public class FadeInAnimation : TileDestroyAnimation
{
    readonly float seconds;

    public FadeInAnimation(bool useScale, float seconds = 0.1f) => (UseScale, this.seconds) = (useScale, seconds);

    protected override IEnumerator Start()
    {
        UseAlpha = true;
        for (var phase = Phase(seconds); !phase.IsIntervalOver;)
        {
            Alpha = Easing.BackOut(phase.IntervalRate01);
            Scale = new(Alpha);
            yield return WaitFor.Update();
        }
    }
}

/// <summary>The piece comes out of a portal.</summary>
public class PortalOutAnimation() : FadeInAnimation(true, 0.5f);
