/*
 * Holds two float coordinates and does arithmetic on each axis by itself. The operators return new
 * points, whereas Clamp and the setters change the point they are called on, so calling Clamp on a
 * copy or a readonly field leaves the source as it was. Points of type PointI are converted first
 * and then go through the same operators.
 */
namespace Quorin;

/// <summary>A point with fractional coordinates, such as a position between two cells. Converts to and from the engine's vectors.</summary>
public struct PointF(float x, float y) : IEquatable<PointF>
{
    public static readonly PointF Zero = new(0, 0);

    // Stored data refers to these two fields by name.
    public float x = x;
    public float y = y;

    public PointF(PointF pos) : this(pos.x, pos.y) { }

    public PointF(PointI pos) : this(pos.x, pos.y) { }

    public PointF(Vector2 pos) : this(pos.X, pos.Y) { }

    public float X { readonly get => x; set => x = value; }
    public float Y { readonly get => y; set => y = value; }

    public static implicit operator Vector2(PointF p) => p.ToVector2();
    public static implicit operator PointF(Vector2 v) => new(v);

    public static PointF operator -(PointF p) => new(-p.x, -p.y);
    public static PointF operator +(PointF lhs, PointF rhs) => new(lhs.x + rhs.x, lhs.y + rhs.y);
    public static PointF operator -(PointF lhs, PointF rhs) => new(lhs.x - rhs.x, lhs.y - rhs.y);
    /// <summary>
    /// Multiplies axis by axis, not as a dot product: (2, 3) * (4, 5) gives (8, 15).
    /// </summary>
    public static PointF operator *(PointF lhs, PointF rhs) => new(lhs.x * rhs.x, lhs.y * rhs.y);
    /// <summary>
    /// A zero divisor does not throw: 1 / 0 gives infinity and 0 / 0 gives NaN on that axis.
    /// </summary>
    public static PointF operator /(PointF lhs, PointF rhs) => new(lhs.x / rhs.x, lhs.y / rhs.y);
    public static PointF operator *(PointF p, float scale) => new(p.x * scale, p.y * scale);
    public static PointF operator *(float scale, PointF p) => p * scale;
    public static PointF operator /(PointF p, float scale) => new(p.x / scale, p.y / scale);
    /// <summary>
    /// Compares exactly, so a point with a NaN coordinate does not even equal itself.
    /// </summary>
    public static bool operator ==(PointF lhs, PointF rhs) => lhs.x == rhs.x && lhs.y == rhs.y;
    public static bool operator !=(PointF lhs, PointF rhs) => !(lhs == rhs);

    /// <summary>The sum of a cell and an offset from it; each may have whole or fractional coordinates.</summary>
    public static PointF FromBaseOffset(PointF pos, PointF offset) => pos + offset;

    public static PointF FromBaseOffset(PointF pos, PointI offset) => pos + new PointF(offset);

    /// <summary>
    /// A cell (3, 4) with the offset (0.5, 0.5) gives (3.5, 4.5).
    /// </summary>
    public static PointF FromBaseOffset(PointI pos, PointF offset) => new PointF(pos) + offset;

    public static PointF FromBaseOffset(PointI pos, PointI offset) => new PointF(pos) + new PointF(offset);

    public void Clamp(PointF min, PointF max)
    {
        x = Number.Clamp(min.x, x, max.x);
        y = Number.Clamp(min.y, y, max.y);
    }

    public void Clamp(RectF bound) => Clamp(bound.LT, bound.RB);

    public readonly float Distance(PointF pos) => MathF.Sqrt(DistanceSqr(pos));

    /// <summary>
    /// From (0, 0) to (3, 4) this is 25, while Distance is 5 and TaxiDistance 7. Squares sort in
    /// the same order as distances, so comparisons can do without the root.
    /// </summary>
    public readonly float DistanceSqr(PointF pos) => (x - pos.x) * (x - pos.x) + (y - pos.y) * (y - pos.y);

    public readonly float TaxiDistance(PointF pos) => Math.Abs(x - pos.x) + Math.Abs(y - pos.y);

    public readonly bool Approximately(PointF pos) => x.Approximately(pos.x) && y.Approximately(pos.y);

    public readonly Vector2 ToVector2() => new(x, y);

    public readonly Vector3 ToVector3() => new(x, y, 0);

    public readonly bool Equals(PointF other) => this == other;

    public override readonly bool Equals(object? obj) => obj is PointF other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(x, y);

    /// <summary>
    /// Formats with the current culture, so the point (1.5, 2) prints as "1.5, 2" or, where the
    /// decimal sign is a comma, as "1,5, 2".
    /// </summary>
    public override readonly string ToString() => $"{x}, {y}";
}
