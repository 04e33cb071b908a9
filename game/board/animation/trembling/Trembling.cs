namespace Varnok;

/// <summary>Calculates a shake along a few points, which becomes calmer towards the end.</summary>
static class Trembling
{
    public static Vector3 At(Vector3[] points, float rate)
    {
        var last = points.Length - 1;
        var i = Math.Min((int)MathF.Ceiling(rate * last), last - 1);
        return EngineMath.LerpUnclamped(points[i], points[i + 1], rate);
    }

    public static Vector3[] Any(Vector3[][] rows) => rows[EngineRandom.ForLooks.Range(0, rows.Length)];
}
