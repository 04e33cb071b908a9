/*
 * Runs two phases of 0.3 seconds: the scale goes from 1 to SWELL, then back to 1 while alpha falls
 * to 0.
 */
using System.Collections;

namespace Varnok;

/// <summary>Lets a bomb that has gone off swell, then shrink and fade.</summary>
public class BombOutAnimation : TileDestroyAnimation
{
    const float SWELL = 1.3f;

    protected override IEnumerator Start()
    {
        UseScale = true;
        for (var phase = Phase(0.3f); !phase.IsIntervalOver;)
        {
            Scale = Uniform(1, SWELL, Easing.BackIn(phase.IntervalRate01));
            yield return WaitFor.Update();
        }
        // Set only now, because Alpha is still 0 until the loop below assigns it and would hide
        // the piece while it swells.
        UseAlpha = true;
        for (var phase = Phase(0.3f); !phase.IsIntervalOver;)
        {
            var rate = Easing.QuadIn(phase.IntervalRate01);
            Scale = Uniform(SWELL, 1, rate);
            Alpha = 1 - rate;
            yield return WaitFor.Update();
        }
    }
}
