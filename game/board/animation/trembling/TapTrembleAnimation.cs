using System.Collections;

namespace Varnok;

/// <summary>Lets a piece tremble when the player taps it.</summary>
public class TapTrembleAnimation : TileAnimation
{
    const float TREMBLE_TIME = 0.3f;

    static readonly Vector3[][] TREMBLE =
    [
        [new(0, 0, 0), new(0.1f, 0, 0), new(-0.1f, 0.05f, 0), new(0.1f, -0.1f, 0), new(-0.1f, 0, 0), new(0, 0, 0)],
        [new(0, 0, 0), new(-0.1f, 0.05f, 0), new(0.1f, -0.05f, 0), new(-0.1f, 0, 0), new(0.1f, 0, 0), new(0, 0, 0)],
        [new(0, 0, 0), new(0.1f, -0.05f, 0), new(-0.1f, 0, 0), new(0.1f, 0, 0), new(-0.1f, 0.05f, 0), new(0, 0, 0)],
    ];

    static int lastPlayedIndex;

    /// <param name="playLastPlayedIndex">True to tremble like the last piece, as for a piece inside a tapped overlay.</param>
    public TapTrembleAnimation(bool playLastPlayedIndex)
    {
        if (!playLastPlayedIndex) lastPlayedIndex = EngineRandom.ForLooks.Range(0, TREMBLE.Length);
    }

    protected override IEnumerator Start()
    {
        UseOffset = true;
        var row = TREMBLE[lastPlayedIndex];
        for (var phase = Phase(TREMBLE_TIME); !phase.IsIntervalOver;)
        {
            Offset = Trembling.At(row, phase.IntervalRate01);
            yield return WaitFor.Update();
        }
    }
}
