namespace Quorin;

/// <summary>
/// An interval that includes both ends; min may be larger than max. A method such as <c>Move</c> changes the range, <c>MoveRange</c>
/// returns a changed copy.
/// </summary>
public struct RangeI(int min, int max) : IEquatable<RangeI>
{
    public static readonly RangeI Zero = new(0, 0);

    public int min = min;
    public int max = max;

    public RangeI(RangeI r) : this(r.min, r.max) { }

    public int Min { readonly get => min; set => min = value; }
    public int Max { readonly get => max; set => max = value; }

    public readonly int Width => max - min;

    public readonly bool IsEmpty => min == max;

    public int Center { readonly get => (min + max) / 2; set => SetCenter(value); }

    public static bool operator ==(RangeI lhs, RangeI rhs) => lhs.min == rhs.min && lhs.max == rhs.max;
    public static bool operator !=(RangeI lhs, RangeI rhs) => !(lhs == rhs);

    public static RangeI FromMinWidth(int left, int width) => new(left, left + width);

    /// <summary>Creates a range around a centre. With an odd width, the upper side is one longer.</summary>
    public static RangeI FromCenterSize(int center, int width) =>
        new(center - width / 2, center + width / 2 + width % 2);

    public static RangeI FromCenterHalfSize(int center, int halfWidth) => new(center - halfWidth, center + halfWidth);

    public static RangeI FromTwoPoint(int x1, int x2) => new(Math.Min(x1, x2), Math.Max(x1, x2));

    public void Set(int min, int max) => this = new(min, max);

    public void SetMinWidth(int min, int width) => this = FromMinWidth(min, width);

    public void SetCenter(int center) => this = FromCenterSize(center, Width);

    /// <summary>Changes the width and keeps the centre.</summary>
    public void SetWidthOnCenter(int width) => this = FromCenterSize(Center, width);

    public void Move(int x) => this = MoveRange(x);

    public readonly RangeI MoveRange(int x) => new(min + x, max + x);

    public void Intersect(RangeI r) => this = IntersectRange(r);

    /// <summary>The overlap of the two ranges; <see cref="Zero"/> when there is none.</summary>
    public readonly RangeI IntersectRange(RangeI r)
    {
        var shared = new RangeI(Math.Max(min, r.min), Math.Min(max, r.max));
        return shared.max < shared.min ? Zero : shared;
    }

    /// <summary>Whether the ranges overlap; sharing just one end is not enough.</summary>
    public readonly bool IsIntersected(RangeI r) => !IntersectRange(r).IsEmpty;

    public readonly bool IsContained(int p) => min <= p && p <= max;

    /// <summary>True when <paramref name="r"/> lies inside this range.</summary>
    public readonly bool IsContained(RangeI r) => min <= r.min && max >= r.max;

    public void Merge(RangeI r) => this = MergeRange(r);

    public readonly RangeI MergeRange(RangeI r) => new(Math.Min(min, r.min), Math.Max(max, r.max));

    public void Expand(int d) => this = ExpandRange(d);

    public void Expand(int left, int right) => this = ExpandRange(left, right);

    public readonly RangeI ExpandRange(int d) => ExpandRange(d, d);

    /// <summary>Moves each end outwards by its amount; a negative amount moves it inwards.</summary>
    public readonly RangeI ExpandRange(int left, int right) => new(min - left, max + right);

    /// <summary>Moves the range into <paramref name="bound"/>; throws when it is too wide for that.</summary>
    public void Bound(RangeI bound) => this = BoundRange(bound);

    public readonly RangeI BoundRange(RangeI bound)
    {
        if (Width > bound.Width)
            throw new ArgumentException("RangeF.BoundRange() : Bound Range is too small");
        return MoveInto(bound);
    }

    /// <summary>Moves the range into <paramref name="bound"/>, and makes it narrower first if it is too wide.</summary>
    public void Restrain(RangeI bound) => this = RestrainRange(bound);

    public readonly RangeI RestrainRange(RangeI bound) => FromMinWidth(min, Math.Min(Width, bound.Width)).MoveInto(bound);

    public readonly bool IsValid() => max >= min;

    public readonly bool Equals(RangeI r) => this == r;

    public readonly bool IsSame(RangeI r) => this == r;

    public override readonly bool Equals(object? obj) => obj is RangeI r && Equals(r);

    public override readonly int GetHashCode() => HashCode.Combine(min, max);

    public override readonly string ToString() => $"RangeI({min}, {max})";

    readonly RangeI MoveInto(RangeI bound) =>
        MoveRange(min < bound.min ? bound.min - min : Math.Min(bound.max - max, 0));
}
