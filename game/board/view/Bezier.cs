namespace Varnok;

/// <summary>Calculates curved paths for flying things. It uses no random numbers; callers add their own.</summary>
public static class Bezier
{
    const int SAMPLES = 10;

    /// <summary>Returns the control point that bends the path between two points.</summary>
    /// <param name="side">1 bends to the right of the direction of travel, -1 to the left.</param>
    /// <param name="distRatio">How deep the bend is.</param>
    /// <param name="at">Where along the path the control point lies, from 0 to 1; the bend is deepest in the middle.</param>
    public static Vector3 GetCenterPivot(Vector3 from, Vector3 to, int side, float distRatio, float at) =>
        Vector3.Lerp(from, to, at) + Perpendicular(to - from, side) * distRatio * (0.5f - Math.Abs(at - 0.5f));

    /// <summary>Returns a vector at a right angle to the path and as long as it: to its right for side 1, to its left for -1.</summary>
    public static Vector3 Perpendicular(Vector3 way, int side) => new(way.Y * side, -way.X * side, 0);

    /// <summary>Returns a path with one bend.</summary>
    public static CatmullRomSpline Quadratic(Vector3 from, Vector3 center, Vector3 to) => Sample(t => Point(t, from, center, to), from, to);

    /// <summary>Returns a path that first heads for <paramref name="lead"/> and then bends.</summary>
    public static CatmullRomSpline Cubic(Vector3 from, Vector3 lead, Vector3 center, Vector3 to) =>
        Sample(t => Point(t, Vector3.Lerp(from, lead, t), Vector3.Lerp(lead, center, t), Vector3.Lerp(center, to, t)), from, to);

    static Vector3 Point(float t, Vector3 from, Vector3 center, Vector3 to) =>
        Vector3.Lerp(Vector3.Lerp(from, center, t), Vector3.Lerp(center, to, t), t);

    static CatmullRomSpline Sample(Func<float, Vector3> curve, Vector3 from, Vector3 to)
    {
        List<Vector3> pivots = [2 * from - curve(1f / SAMPLES), from];
        for (var i = 1; i < SAMPLES; i++) pivots.Add(curve((float)i / SAMPLES));
        pivots.AddRange([to, to]);
        return new(pivots);
    }
}
