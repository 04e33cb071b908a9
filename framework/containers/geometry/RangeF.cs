namespace Quorin;

/// <summary>
/// An interval that includes both ends; min may be larger than max. A method such as <c>Move</c> changes the range, <c>MoveRange</c>
/// returns a changed copy.
/// </summary>
public struct RangeF(float min, float max) : IEquatable<RangeF>
{
    public static readonly RangeF Zero = new(0, 0);

    public float min = min;
    public float max = max;

    public RangeF(RangeF r) : this(r.min, r.max) { }

    public float Min { readonly get => min; set => min = value; }
    public float Max { readonly get => max; set => max = value; }

    public readonly float Width => max - min;

    public readonly bool IsEmpty => min == max;

    public float Center { readonly get => (min + max) * 0.5f; set => SetCenter(value); }

    public static bool operator ==(RangeF lhs, RangeF rhs) => lhs.min == rhs.min && lhs.max == rhs.max;
    public static bool operator !=(RangeF lhs, RangeF rhs) => !(lhs == rhs);

    public static RangeF FromMinWidth(float left, float width) => new(left, left + width);

    public static RangeF FromCenterSize(float center, float width) => FromCenterHalfSize(center, width * 0.5f);

    public static RangeF FromCenterHalfSize(float center, float halfWidth) => new(center - halfWidth, center + halfWidth);

    public static RangeF FromTwoPoint(float x1, float x2) => new(Math.Min(x1, x2), Math.Max(x1, x2));

    public static RangeF Lerp(RangeF a, RangeF b, float t) =>
        new((1 - t) * a.min + t * b.min, (1 - t) * a.max + t * b.max);

    public void Set(float min, float max) => this = new(min, max);

    public void SetMinWidth(float min, float width) => this = FromMinWidth(min, width);

    public void SetCenter(float center) => this = FromCenterSize(center, Width);

    /// <summary>Changes the width and keeps the centre.</summary>
    public void SetWidthOnCenter(float width) => this = FromCenterSize(Center, width);

    public void Move(float x) => this = MoveRange(x);

    public readonly RangeF MoveRange(float x) => new(min + x, max + x);

    public void Intersect(RangeF r) => this = IntersectRange(r);

    /// <summary>The overlap of the two ranges; <see cref="Zero"/> when there is none.</summary>
    public readonly RangeF IntersectRange(RangeF r)
    {
        var shared = new RangeF(Math.Max(min, r.min), Math.Min(max, r.max));
        return shared.max < shared.min ? Zero : shared;
    }

    /// <summary>Whether the ranges overlap; sharing just one end is not enough.</summary>
    public readonly bool IsIntersected(RangeF r) => !IntersectRange(r).IsEmpty;

    public readonly bool IsContained(float p) => min <= p && p <= max;

    /// <summary>True when <paramref name="r"/> lies inside this range.</summary>
    public readonly bool IsContained(RangeF r) => min <= r.min && max >= r.max;

    public void Merge(RangeF r) => this = MergeRange(r);

    public readonly RangeF MergeRange(RangeF r) => new(Math.Min(min, r.min), Math.Max(max, r.max));

    public void Expand(float d) => this = ExpandRange(d);

    public void Expand(float left, float right) => this = ExpandRange(left, right);

    public readonly RangeF ExpandRange(float d) => ExpandRange(d, d);

    /// <summary>Moves each end outwards by its amount; a negative amount moves it inwards.</summary>
    public readonly RangeF ExpandRange(float left, float right) => new(min - left, max + right);

    /// <summary>Moves the range into <paramref name="bound"/>; throws when it is too wide for that.</summary>
    public void Bound(RangeF bound) => this = BoundRange(bound);

    public readonly RangeF BoundRange(RangeF bound)
    {
        if (Width > bound.Width + 0.001f)
            throw new ArgumentException("RangeF.BoundRange() : Bound Range is too small");
        return MoveInto(bound);
    }

    /// <summary>Moves the range into <paramref name="bound"/>, and makes it narrower first if it is too wide.</summary>
    public void Restrain(RangeF bound) => this = RestrainRange(bound);

    public readonly RangeF RestrainRange(RangeF bound) => FromMinWidth(min, Math.Min(Width, bound.Width)).MoveInto(bound);

    public readonly bool IsValid() => max >= min;

    public readonly bool Approximately(RangeF rhs, float eps) =>
        min.Approximately(rhs.min, eps) && max.Approximately(rhs.max, eps);

    public readonly bool Equals(RangeF r) => this == r;

    public override readonly bool Equals(object? obj) => obj is RangeF r && Equals(r);

    public override readonly int GetHashCode() => HashCode.Combine(min, max);

    public override readonly string ToString() => $"RangeF({min}, {max})";

    readonly RangeF MoveInto(RangeF bound) =>
        MoveRange(min < bound.min ? bound.min - min : Math.Min(bound.max - max, 0));
}
