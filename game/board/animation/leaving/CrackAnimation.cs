/*
 * Shrinks the piece to PRESSED in 0.05 seconds, then enlarges it to BURST in 0.15. The second
 * phase begins at the size where the first ends, so nothing jumps. Alpha isn't used.
 */
using System.Collections;

namespace Varnok;

/// <summary>Presses the piece together, then lets it burst.</summary>
public class CrackAnimation : TileDestroyAnimation
{
    const float PRESSED = 0.7f, BURST = 1.1f;

    protected override IEnumerator Start()
    {
        UseScale = true;
        for (var phase = Phase(0.05f); !phase.IsIntervalOver;)
        {
            Scale = Uniform(1, PRESSED, Easing.QuadOut(phase.IntervalRate01));
            yield return WaitFor.Update();
        }
        for (var phase = Phase(0.15f); !phase.IsIntervalOver;)
        {
            Scale = Uniform(PRESSED, BURST, Easing.QuadIn(phase.IntervalRate01));
            yield return WaitFor.Update();
        }
    }
}
