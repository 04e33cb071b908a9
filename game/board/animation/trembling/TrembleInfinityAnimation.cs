using System.Collections;

namespace Varnok;

/// <summary>Lets a piece tremble that a colour cube is going to destroy. It goes on until it is cancelled.</summary>
public class TrembleInfinityAnimation : TileAnimation
{
    const float TREMBLE_TIME = 0.2f;

    static readonly Vector3[][] TREMBLE =
    [
        [new(0, 0, 0), new(0.1f, 0, 0), new(-0.1f, 0.1f, 0), new(0.1f, -0.1f, 0), new(-0.1f, 0, 0), new(0, 0, 0)],
        [new(0, 0, 0), new(0.1f, 0, 0), new(-0.1f, 0.1f, 0), new(0.1f, -0.1f, 0), new(-0.1f, 0, 0), new(0, 0, 0)],
        [new(0, 0, 0), new(0.1f, 0, 0), new(-0.1f, 0.05f, 0), new(0.1f, -0.05f, 0), new(-0.1f, 0, 0), new(0, 0, 0)],
    ];

    protected override IEnumerator Start()
    {
        UseOffset = true;
        var row = Trembling.Any(TREMBLE);
        var phase = Phase(TREMBLE_TIME);
        while (true)
        {
            if (phase.IsIntervalOver) phase.Reset();
            Offset = Trembling.At(row, phase.IntervalRate01);
            yield return WaitFor.Update();
        }
    }
}
