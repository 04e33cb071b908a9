/*
 * Moves the piece towards the portal within 0.2 seconds while it shrinks and fades, all driven by
 * one eased value.
 */
using System.Collections;

namespace Varnok;

/// <summary>Lets a portal swallow the piece.</summary>
public class PortalInAnimation(PointI dir) : TileDestroyAnimation
{
    const float LENGTH = 0.8f;

    public Vector3 Dir { get; } = Coordinates.CellToWorld(dir) * LENGTH;

    protected override IEnumerator Start()
    {
        UseOffset = UseScale = UseAlpha = true;
        for (var phase = Phase(0.2f); !phase.IsIntervalOver;)
        {
            // BackIn dips below 0 at first, so the piece backs off and grows slightly before it is
            // drawn in.
            var way = Easing.BackIn(phase.IntervalRate01);
            Offset = Dir * way;
            Alpha = 1 - way;
            Scale = new(Alpha);
            yield return WaitFor.Update();
        }
    }
}
