/*
 * Picks one of several presets at random, then plays it in two phases. The first shakes the piece
 * along the preset's offsets while it swells a little; the second only enlarges it quickly.
 */
using System.Collections;

namespace Varnok;

/// <summary>Lets the piece tremble and swell, then burst.</summary>
public class BreakoutAnimation : TileDestroyAnimation
{
    /// <summary>
    /// Each list of offsets begins and ends at zero, so the shaking starts from the piece's normal
    /// place and leads back to it.
    /// </summary>
    static readonly BreakoutStatus[] BREAKOUT_STATUS =
    [
        new([new(0, 0, 0), new(0.2f, 0, 0), new(-0.2f, 0.1f, 0), new(0, 0, 0)], 0.15f, 1.05f, 0.05f, 1.3f),
        new([new(0, 0, 0), new(-0.2f, 0, 0), new(0.2f, -0.1f, 0), new(-0.2f, 0.1f, 0), new(0, 0, 0)], 0.18f, 1.07f, 0.05f, 1.4f),
        new([new(0, 0, 0), new(0.2f, -0.1f, 0), new(-0.2f, 0, 0), new(0, 0, 0)], 0.12f, 1.04f, 0.05f, 1.25f),
    ];

    /// <summary>
    /// Times are in seconds. Scales are the sizes reached at the end of each phase: the first
    /// preset grows from 1 to 1.05 in 0.15 seconds, then to 1.3 in 0.05.
    /// </summary>
    readonly record struct BreakoutStatus(Vector3[] Tremble, float TrembleTime, float TrembleScale, float BreakoutTime, float BreakoutScale);

    protected override IEnumerator Start()
    {
        UseOffset = UseScale = true;
        var status = BREAKOUT_STATUS[EngineRandom.ForLooks.Range(0, BREAKOUT_STATUS.Length)];
        for (var phase = Phase(status.TrembleTime); !phase.IsIntervalOver;)
        {
            Offset = Trembling.At(status.Tremble, phase.IntervalRate01);
            Scale = Uniform(1, status.TrembleScale, phase.IntervalRate01);
            yield return WaitFor.Update();
        }
        for (var phase = Phase(status.BreakoutTime); !phase.IsIntervalOver;)
        {
            Scale = Uniform(status.TrembleScale, status.BreakoutScale, Easing.QuadOut(phase.IntervalRate01));
            yield return WaitFor.Update();
        }
    }
}
