using System.Collections;

namespace Varnok;

/// <summary>Lets a shuffled piece fly to its new cell and turn once on its way.</summary>
public class RelocatingAnimation(Vector3 from) : TileAnimation
{
    const float MAX_SCALE_ADD = 0.1f;

    /// <summary>The way from the new place back to the old one.</summary>
    public Vector3 From { get; set; } = from;

    /// <summary>Moves from start to end, swings past the end and settles on it.</summary>
    public static float Berp(float start, float end, float value)
    {
        var rate = Math.Clamp(value, 0, 1);
        var left = 1 - rate;
        var way = (MathF.Sin(rate * MathF.PI * (0.2f + 2.5f * rate * rate * rate)) * MathF.Pow(left, 2.2f) + rate) * (1 + 1.2f * left);
        return start + (end - start) * way;
    }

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
