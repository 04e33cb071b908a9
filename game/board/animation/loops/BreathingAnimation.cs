/*
 * Recomputes the scale each frame from the time since the loop began, until IsLooping turns false.
 */
using System.Collections;

namespace Varnok;

/// <summary>Lets a resting bomb grow and shrink a little.</summary>
public class BreathingAnimation(Vector3 targetScale, float speed) : LoopAnimation
{
    protected override IEnumerator OnStart()
    {
        yield return WaitFor.GameSeconds(0.1f);
        UseScale = true;
        for (var start = Time.Now; IsLooping;)
        {
            // One breath lasts 2 / speed seconds, so speed 4 gives half a second.
            Scale = Between(Vector3.One, targetScale, Easing.QuadInOut(EngineMath.PingPong((Time.Now - start) * speed, 1)));
            yield return WaitFor.Update();
        }
    }
}
