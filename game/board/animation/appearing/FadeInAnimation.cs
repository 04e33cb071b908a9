using System.Collections;

namespace Varnok;

/// <summary>Fades the piece in, and lets it grow if asked to.</summary>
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

/// <summary>Lets a piece come out of a portal.</summary>
public class PortalOutAnimation() : FadeInAnimation(true, 0.5f);
