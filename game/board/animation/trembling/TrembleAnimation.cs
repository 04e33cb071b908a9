/*
 * Shakes the piece for 0.3 seconds along one fixed row of offsets.
 */
using System.Collections;

namespace Varnok;

/// <summary>Lets a piece tremble that was hit but stays.</summary>
public class TrembleAnimation : TileAnimation
{
    const float TREMBLE_TIME = 0.3f;

    /// <summary>
    /// Starts and ends at zero, so the shake joins the rest position; at rate 0.5 the offset is (0,
    /// -0.05).
    /// </summary>
    static readonly Vector3[] TREMBLE = [new(0, 0, 0), new(0.2f, 0, 0), new(-0.2f, 0.1f, 0), new(0.2f, -0.1f, 0), new(-0.2f, 0, 0), new(0, 0, 0)];

    protected override IEnumerator Start()
    {
        UseOffset = true;
        for (var phase = Phase(TREMBLE_TIME); !phase.IsIntervalOver;)
        {
            Offset = Trembling.At(TREMBLE, phase.IntervalRate01);
            yield return WaitFor.Update();
        }
    }
}
