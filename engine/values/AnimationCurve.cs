namespace Engine;

/// <summary>A point of a curve, with the slopes at which the curve arrives and leaves.</summary>
public record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);

/// <summary>A smooth curve through keys, sorted by time. Before the first and after the last key it is flat.</summary>
public sealed class AnimationCurve
{
    readonly List<CurveKey> keys = [];

    public AnimationCurve() { }

    public AnimationCurve(params CurveKey[] keys)
    {
        this.keys.AddRange(keys);
        this.keys.Sort((a, b) => a.Time.CompareTo(b.Time));
    }

    public IReadOnlyList<CurveKey> Keys => keys;
    public float Length => keys.Count == 0 ? 0 : keys[^1].Time;

    public static AnimationCurve Linear(float fromTime, float from, float toTime, float to)
    {
        var slope = toTime > fromTime ? (to - from) / (toTime - fromTime) : 0;
        return new(new CurveKey(fromTime, from, slope, slope), new CurveKey(toTime, to, slope, slope));
    }

    /// <summary>Makes a curve through points. It has no sharp bends, and never goes beyond a peak.</summary>
    public static AnimationCurve Smooth(params ReadOnlySpan<Vector2> points)
    {
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var slope = 0f;
            if (i > 0 && i < points.Length - 1)
            {
                var before = (points[i].Y - points[i - 1].Y) / (points[i].X - points[i - 1].X);
                var after = (points[i + 1].Y - points[i].Y) / (points[i + 1].X - points[i].X);
                if (before * after > 0) slope = 2 * before * after / (before + after);
            }
            keys[i] = new(points[i].X, points[i].Y, slope, slope);
        }
        return new(keys);
    }

    public float Evaluate(float time)
    {
        if (keys.Count == 0) return 0;
        if (time <= keys[0].Time) return keys[0].Value;
        if (time >= keys[^1].Time) return keys[^1].Value;
        var next = 1;
        while (keys[next].Time <= time) next++;
        var (a, b) = (keys[next - 1], keys[next]);
        var length = b.Time - a.Time;
        var t = (time - a.Time) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * length * a.OutSlope
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * length * b.InSlope;
    }
}
