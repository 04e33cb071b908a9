/*
 * Two halves of 0.5 seconds each carry the piece out by 0.3 times the direction and home again,
 * leaning to opposite sides.
 */
using System.Collections;

namespace Varnok;

/// <summary>Lets the piece sway in a direction and back.</summary>
public class WaveAnimation(Vector3 direction) : TileAnimation
{
    const float LENGTH = 0.3f, DEGREES = 15;

    protected override IEnumerator Start()
    {
        UseOffset = UseRotation = true;
        for (var phase = Phase(0.5f); !phase.IsIntervalOver;)
        {
            var rate = phase.IntervalRate01;
            Offset = direction * (Easing.CubicInOut(rate) * LENGTH);
            Rotation = Turned(ThereAndBack(rate) * DEGREES);
            yield return WaitFor.Update();
        }
        // Starts at the full offset where the first half ended, and the lean is back near zero, so
        // changing its sign causes no jump.
        for (var phase = Phase(0.5f); !phase.IsIntervalOver;)
        {
            var rate = phase.IntervalRate01;
            Offset = direction * ((1 - Easing.CubicInOut(rate)) * LENGTH);
            Rotation = Turned(ThereAndBack(rate) * -DEGREES);
            yield return WaitFor.Update();
        }
        // The last frame drawn may fall short of rate 1 and leave a slight lean.
        Rotation = Quaternion.Identity;
    }
}
