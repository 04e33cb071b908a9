/*
 * Runs two phases: half a second backwards, then 1.5 seconds to the goal while alpha falls to 0.
 */
using System.Collections;

namespace Varnok;

/// <summary>Moves the piece back a little, then lets it fly to its goal and fade.</summary>
public class BounceOutAnimation(Vector3 to) : TileDestroyAnimation
{
    public Vector3 To { get; set; } = to;

    protected override IEnumerator Start()
    {
        UseOffset = true;
        // One world unit away from the goal, however far that is; zero if To has no length. With
        // To (3, 0, 0), the offset runs from 0 to -1, then from -1 to 3.
        var back = -Direction(To);
        for (var phase = Phase(0.5f); !phase.IsIntervalOver;)
        {
            Offset = back * Easing.QuintOut(phase.IntervalRate01);
            yield return WaitFor.Update();
        }
        UseAlpha = true;
        for (var phase = Phase(1.5f); !phase.IsIntervalOver;)
        {
            Offset = Between(back, To, Easing.ExpoOut(phase.IntervalRate01));
            Alpha = 1 - Easing.SineOut(phase.IntervalRate01);
            yield return WaitFor.Update();
        }
    }
}
