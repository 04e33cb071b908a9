using System.Collections;

namespace Varnok;

/// <summary>A short thrust that flattens the piece, and the spring back.</summary>
public abstract class BumpAnimation(Vector3 to) : TileAnimation
{
    const float LENGTH = 0.2f, SQUASH = 0.07f;

    public Vector3 To { get; set; } = to;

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
public class MoveFailAnimation(Vector3 to) : BumpAnimation(to);

/// <summary>The piece hits the ground.</summary>
public class LandingAnimation(Vector3 to) : BumpAnimation(Direction(to));
