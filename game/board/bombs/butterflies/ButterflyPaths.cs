namespace Varnok;

/// <summary>
/// Calculates the curves that butterflies fly. Their length decides when a butterfly hits, so they use the game's own random numbers
/// and not those for looks.
/// </summary>
public static class ButterflyPaths
{
    const int LOOP_POINTS = 6;

    /// <summary>Returns 1 or -1 at random.</summary>
    public static int DrawSide() => EngineRandom.Range(-1f, 1f) > 0 ? 1 : -1;

    /// <summary>Returns a path with a loop, towards the middle of the screen if possible; null when it would leave the screen.</summary>
    public static CatmullRomSpline? GetValidCircularPivotData(Vector3 from, Vector3 to, Camera camera)
    {
        var toMiddle = camera.ViewportToWorld(new(0.5f, 0.5f, 0)) - (from + to) / 2;
        var side = Heading.Vector3ToAngle(toMiddle) > Heading.Vector3ToAngle(to - from) ? 1 : -1;
        return IfInScreen(Loop(from, to, side), camera) ?? IfInScreen(Loop(from, to, -side), camera);
    }

    /// <summary>Returns a path that bends to one side; null when it would leave the screen on both.</summary>
    public static CatmullRomSpline? GetValidCurvedPivotData(Vector3 from, Vector3 to, Camera camera)
    {
        var side = DrawSide();
        return IfInScreen(Bow(from, to, side), camera) ?? IfInScreen(Bow(from, to, -side), camera);
    }

    /// <summary>Returns the last part of a flight: first on in the butterfly's direction, then in a curve to the target.</summary>
    public static CatmullRomSpline SCurve(Vector3 from, float heading, int side, Vector3 to)
    {
        var lead = from + Heading.AngleToVector3(heading) * Vector3.Distance(from, to) * 0.2f;
        return Bezier.Cubic(from, lead, DrawCenterPivot(lead, to, side, EngineRandom.Range(1.2f, 1.8f)), to);
    }

    static CatmullRomSpline Bow(Vector3 from, Vector3 to, int side) =>
        Bezier.Quadratic(from, DrawCenterPivot(from, to, side, EngineRandom.Range(1f, 2f)), to);

    static Vector3 DrawCenterPivot(Vector3 from, Vector3 to, int side, float distRatio) =>
        Bezier.GetCenterPivot(from, to, side, distRatio, at: EngineRandom.Range(0.3f, 0.7f));

    static CatmullRomSpline Loop(Vector3 from, Vector3 to, int side)
    {
        var way = to - from;
        var at = EngineRandom.Range(0.4f, 0.6f);
        var center = Bezier.GetCenterPivot(from, to, side, distRatio: EngineRandom.Range(0.8f, 0.9f), at);
        var radius = Vector3.Distance(center, from + way * at) * EngineRandom.Range(0.8f, 0.9f);
        var firstAngle = Heading.Vector3ToAngle(Bezier.Perpendicular(way, side)) + side * MathF.PI * 7 / 6;
        var (runUp, runOut) = (way * at * 0.4f, way * (1 - at) * 0.4f);

        List<Vector3> pivots = [from - runUp, from, from + runUp];
        for (var i = 0; i < LOOP_POINTS; i++) pivots.Add(center + Heading.AngleToVector3(firstAngle + side * i * MathF.Tau / LOOP_POINTS) * radius);
        pivots.AddRange([to - runOut, to, to + runOut]);
        return new(pivots);
    }

    static CatmullRomSpline? IfInScreen(CatmullRomSpline path, Camera camera) =>
        path.PivotList.All(pivot => camera.WorldToViewport(pivot) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 }) ? path : null;
}
