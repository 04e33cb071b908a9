/*
 * Works in two stages: a swing computed from elapsed time while IsLooping holds, then a return to
 * rest.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows a hint: the piece leans towards the cell that it could move to.</summary>
public class RecommendingAnimation(Vector3 recommendDir) : LoopAnimation
{
    static readonly Vector3 largest = new(1.1f, 1.1f, 1);

    protected override IEnumerator OnStart()
    {
        UseOffset = UseScale = true;
        for (var start = Time.Now; IsLooping;)
        {
            // BackOut rises above 1 before it settles, so the piece briefly passes recommendDir.
            var way = Easing.BackOut(Easing.CubicIn(EngineMath.PingPong(Time.Now - start, 1)));
            Offset = recommendDir * way;
            Scale = Between(Vector3.One, largest, way);
            yield return WaitFor.Update();
        }
        // The loop can end anywhere in its swing; starting from the last values shown avoids a
        // jump.
        var (offset, scale) = (Offset, Scale);
        for (var phase = Phase(0.1f); !phase.IsIntervalOver;)
        {
            var way = Easing.CircIn(phase.IntervalRate01);
            Offset = Between(offset, Vector3.Zero, way);
            Scale = Between(scale, Vector3.One, way);
            yield return WaitFor.Update();
        }
    }
}
