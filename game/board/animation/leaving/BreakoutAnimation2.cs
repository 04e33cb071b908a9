/*
 * Plays two phases whose lengths and final sizes come from the caller. The first steps through a
 * fixed table of offsets while the piece swells; the second enlarges it further from that size.
 */
using System.Collections;

namespace Varnok;

/// <summary>Lets the piece tremble for a given time, then burst.</summary>
public class BreakoutAnimation2(float trembleTime, float trembleScale, float breakoutTime, float breakoutScale) : TileDestroyAnimation
{
    const float SECONDS_OF_A_SHAKE = 0.05f;

    static readonly Vector3[] TREMBLE_OFFSET =
        [new(0, 0, 0), new(0.2f, 0, 0), new(-0.2f, 0.1f, 0), new(0.2f, -0.1f, 0), new(-0.2f, 0, 0), new(0.2f, 0.1f, 0), new(-0.2f, -0.1f, 0), new(0, 0, 0)];

    protected override IEnumerator Start()
    {
        UseOffset = UseScale = true;
        // A time below SECONDS_OF_A_SHAKE gives 0, which keeps next at 0 and the piece in its
        // place.
        var count = (int)(trembleTime / SECONDS_OF_A_SHAKE);
        for (var phase = Phase(trembleTime); !phase.IsIntervalOver;)
        {
            var rate = phase.IntervalRate01;
            // The remainder starts the table again on long trembles. With count 10, rate 0.35
            // gives entry 4, and rate 0.75 gives 8 % 8 = 0, where Max below keeps the previous
            // index from becoming -1.
            var next = (int)MathF.Ceiling(rate * count) % TREMBLE_OFFSET.Length;
            Offset = Between(TREMBLE_OFFSET[Math.Max(next - 1, 0)], TREMBLE_OFFSET[next], rate);
            Scale = Uniform(1, trembleScale, rate);
            yield return WaitFor.Update();
        }
        for (var phase = Phase(breakoutTime); !phase.IsIntervalOver;)
        {
            Scale = Uniform(trembleScale, breakoutScale, Easing.QuadOut(phase.IntervalRate01));
            yield return WaitFor.Update();
        }
    }
}
