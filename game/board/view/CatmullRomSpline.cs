namespace Varnok;

/// <summary>A smooth path through points, measured by distance. The first and the last point only shape the ends of the path.</summary>
public sealed class CatmullRomSpline
{
    const int FEWEST_PIVOTS = 5;

    readonly List<Vector3> pivotList;
    readonly List<float> distanceList = [];

    public CatmullRomSpline(List<Vector3> pivots)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(pivots.Count, FEWEST_PIVOTS);
        pivotList = pivots;
        for (var i = 1; i < pivots.Count - 2; i++) distanceList.Add(Vector3.Distance(pivots[i], pivots[i + 1]));
        TotalDistance = distanceList.Sum();
    }

    public IReadOnlyList<Vector3> PivotList => pivotList;
    public float TotalDistance { get; }

    /// <summary>Returns the position after this distance; the end of the path when the distance is longer.</summary>
    public Vector3 GetPosition(float distance)
    {
        for (var i = 0; i < distanceList.Count; i++)
        {
            if (distance < distanceList[i])
                return Interpolate(distance / distanceList[i], pivotList[i], pivotList[i + 1], pivotList[i + 2], pivotList[i + 3]);
            distance -= distanceList[i];
        }
        return pivotList[^2];
    }

    static Vector3 Interpolate(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) =>
        0.5f * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * (t * t) + (3 * p1 - p0 - 3 * p2 + p3) * (t * t * t));
}
