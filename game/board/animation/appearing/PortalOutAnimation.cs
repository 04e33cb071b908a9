/*
 * Grows and fades the piece in over half a second. One eased value drives both size and alpha, and
 * BackOut carries it slightly above 1 before it settles.
 */
using System.Collections;

namespace Varnok;

/// <summary>The piece comes out of a portal.</summary>
public class PortalOutAnimation : TileDestroyAnimation
{
    protected override IEnumerator Start()
    {
        UseScale = UseAlpha = true;
        for (var phase = Phase(0.5f); !phase.IsIntervalOver;)
        {
            Alpha = Easing.BackOut(phase.IntervalRate01);
            Scale = new(Alpha);
            yield return WaitFor.Update();
        }
    }
}
