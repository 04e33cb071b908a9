using System.Collections;

namespace Varnok;

/// <summary>A shuffled piece flies to its new cell and turns once on its way.</summary>
public class RelocatingAnimation(Vector3 from) : TileAnimation
{
    const float MAX_SCALE_ADD = 0.1f;

    /// <summary>The way from the new place to the old.</summary>
    public Vector3 From { get; set; } = from;

    protected override IEnumerator Start()
    {
        UseOffset = UseScale = UseRotation = true;
        for (var phase = Phase(1); !phase.IsIntervalOver;)
        {
            var way = Easing.QuadInOut(phase.IntervalRate01);
            Offset = Between(From, Vector3.Zero, way);
            Scale = new(1 + MAX_SCALE_ADD * Easing.QuadOut(ThereAndBack(phase.IntervalRate01)));
            Rotation = Turned(way * 360);
            yield return WaitFor.Update();
        }
    }
}
