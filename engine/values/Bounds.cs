/*
 * Keeps a box as centre and size, and works out its corners when asked. Changes to the corners go
 * through SetMinMax, which turns them back into centre and size.
 */
namespace Engine;

/// <summary>A box around something in the world.</summary>
public struct Bounds(Vector3 center, Vector3 size)
{
    public Vector3 Center = center, Size = size;

    public Vector3 Min { readonly get => Center - Size / 2; set => SetMinMax(value, Max); }
    public Vector3 Max { readonly get => Center + Size / 2; set => SetMinMax(Min, value); }
    public readonly Vector3 Extents => Size / 2;

    /// <summary>
    /// The corners are not sorted: a min above max gives a negative size, and such a box contains
    /// nothing.
    /// </summary>
    public void SetMinMax(Vector3 min, Vector3 max) => (Center, Size) = ((min + max) / 2, max - min);
    /// <summary>
    /// A default box is a point at the origin, so growing one keeps the origin inside.
    /// </summary>
    public void Encapsulate(Vector3 point) => SetMinMax(Vector3.Min(Min, point), Vector3.Max(Max, point));
    public void Encapsulate(Bounds other) => SetMinMax(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    internal static Bounds Of(Rect flat) => new(new(flat.Center, 0), new(flat.Size, 0));

    /// <summary>The upright box around this one after it was moved, rotated and scaled.</summary>
    internal readonly Bounds Placed(in Matrix4x4 place)
    {
        var half = Extents;
        // Each row of the matrix is where one axis goes. Adding their absolute parts gives the
        // farthest corner: a square with half size 1, turned by 45 degrees, reaches 0.71 + 0.71 =
        // 1.41.
        var reach = Vector3.Abs(half.X * Axis(place.X)) + Vector3.Abs(half.Y * Axis(place.Y)) + Vector3.Abs(half.Z * Axis(place.Z));
        return new(Vector3.Transform(Center, place), reach * 2);

        static Vector3 Axis(Vector4 row) => new(row.X, row.Y, row.Z);
    }

    public readonly bool Contains(Vector3 point)
    {
        var (min, max) = (Min, Max);
        return point.X >= min.X && point.X <= max.X && point.Y >= min.Y && point.Y <= max.Y && point.Z >= min.Z && point.Z <= max.Z;
    }
}
