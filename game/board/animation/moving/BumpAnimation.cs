using System.Collections;

namespace Varnok;

/// <summary>Pushes the piece a short way, which flattens it, and lets it spring back.</summary>
public abstract class BumpAnimation : TileAnimation
{
    const float LENGTH = 0.2f, SQUASH = 0.07f;

    /// <summary>The direction of the push; its length says how strong it is, with 1 as normal.</summary>
    public Vector3 To { get; set; }

    protected override IEnumerator Start()
    {
        UseOffset = UseScale = true;
        for (var phase = Phase(0.1f); !phase.IsIntervalOver;)
        {
            Apply(Easing.ExpoOut(phase.IntervalRate01));
            yield return WaitFor.Update();
        }
        for (var phase = Phase(0.23f); !phase.IsIntervalOver;)
        {
            Apply(1 - Easing.BackOut(phase.IntervalRate01));
            yield return WaitFor.Update();
        }
    }

    void Apply(float rate)
    {
        Offset = To * (LENGTH * rate);
        Scale = Between(Vector3.One, Squashed(To, SQUASH), rate);
    }
}

/// <summary>Lets the piece bump against a cell that it can't enter.</summary>
public class MoveFailAnimation : BumpAnimation;

/// <summary>Lets the piece hit the ground after a fall.</summary>
public class LandingAnimation : BumpAnimation
{
    public override bool IsReusable => true;
}
