/*
 * Stores a box as centre and full size and computes the corners from them on each read, so the two
 * forms cannot disagree.
 */
namespace Engine;

/// <summary>A box around something in the world.</summary>
public struct Bounds(Vector3 center, Vector3 size)
{
    public Vector3 Center = center, Size = size;

    /// <summary>
    /// The opposite corner stays, so centre and size both change: from 0 to 4, setting 2 here gives
    /// centre 3 and size 2.
    /// </summary>
    public Vector3 Min { readonly get => Center - Size / 2; set => SetMinMax(value, Max); }
    public Vector3 Max { readonly get => Center + Size / 2; set => SetMinMax(Min, value); }
    public readonly Vector3 Extents => Size / 2;

    public void SetMinMax(Vector3 min, Vector3 max) => (Center, Size) = ((min + max) / 2, max - min);
    /// <summary>
    /// A default box is a point at the origin, which stays inside as it grows.
    /// </summary>
    public void Encapsulate(Vector3 point) => SetMinMax(Vector3.Min(Min, point), Vector3.Max(Max, point));
    public void Encapsulate(Bounds other) => SetMinMax(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public readonly bool Contains(Vector3 point)
    {
        var (min, max) = (Min, Max);
        return point.X >= min.X && point.X <= max.X && point.Y >= min.Y && point.Y <= max.Y && point.Z >= min.Z && point.Z <= max.Z;
    }

    public readonly bool Intersects(Bounds other)
    {
        // Doubling the distance saves halving both sizes. Centres 0 and 3 with sizes 2 and 4 give
        // 6 <= 6, so touching counts.
        var distance = Vector3.Abs(Center - other.Center) * 2;
        var reach = Size + other.Size;
        return distance.X <= reach.X && distance.Y <= reach.Y && distance.Z <= reach.Z;
    }
}
