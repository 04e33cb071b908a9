using System.Collections;

namespace Varnok;

/// <summary>A short thrust that flattens the piece, and the spring back.</summary>
public abstract class BumpAnimation : TileAnimation
{
    const float LENGTH = 0.2f, SQUASH = 0.07f;

    /// <summary>Where the thrust goes, as if one unit were one cell.</summary>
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

/// <summary>The piece bumps against a cell that it can't enter.</summary>
public class MoveFailAnimation : BumpAnimation;

/// <summary>The piece hits the ground.</summary>
public class LandingAnimation : BumpAnimation
{
    public override bool IsReusable => true;
}
