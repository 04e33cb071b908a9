namespace Quorin;

/// <summary>
/// A cell of a grid, or an offset between cells. Top and Bottom belong to the board, where y grows downward; Up and Down to the world,
/// where y grows upward.
/// </summary>
public struct PointI(int x, int y) : IEquatable<PointI>
{
    public static readonly PointI Zero = new(0, 0);
    public static readonly PointI One = new(1, 1);
    public static readonly PointI MinusOne = new(-1, -1);
    public static readonly PointI Left = new(-1, 0);
    public static readonly PointI Right = new(1, 0);
    public static readonly PointI Top = new(0, -1);
    public static readonly PointI Bottom = new(0, 1);
    public static readonly PointI Up = new(0, 1);
    public static readonly PointI Down = new(0, -1);

    // Stored data refers to these two fields by name.
    public int x = x;
    public int y = y;

    public PointI(PointI pos) : this(pos.x, pos.y) { }

    /// <summary>Takes the whole parts of the coordinates, rounded towards zero.</summary>
    public PointI(PointF pos) : this((int)pos.x, (int)pos.y) { }

    public int X { readonly get => x; set => x = value; }
    public int Y { readonly get => y; set => y = value; }

    public readonly PointI NextLeft => new(x - 1, y);
    public readonly PointI NextRight => new(x + 1, y);
    public readonly PointI NextTop => new(x, y - 1);
    public readonly PointI NextBottom => new(x, y + 1);
    public readonly PointI NextLT => new(x - 1, y - 1);
    public readonly PointI NextRT => new(x + 1, y - 1);
    public readonly PointI NextLB => new(x - 1, y + 1);
    public readonly PointI NextRB => new(x + 1, y + 1);

    public readonly PointI NextUp => new(x, y + 1);
    public readonly PointI NextDown => new(x, y - 1);
    public readonly PointI NextLU => new(x - 1, y + 1);
    public readonly PointI NextRU => new(x + 1, y + 1);
    public readonly PointI NextLD => new(x - 1, y - 1);
    public readonly PointI NextRD => new(x + 1, y - 1);

    public static PointI operator -(PointI p) => new(-p.x, -p.y);
    public static PointI operator +(PointI lhs, PointI rhs) => new(lhs.x + rhs.x, lhs.y + rhs.y);
    public static PointI operator -(PointI lhs, PointI rhs) => new(lhs.x - rhs.x, lhs.y - rhs.y);
    public static PointI operator *(PointI lhs, PointI rhs) => new(lhs.x * rhs.x, lhs.y * rhs.y);
    public static PointI operator /(PointI lhs, PointI rhs) => new(lhs.x / rhs.x, lhs.y / rhs.y);
    public static PointI operator *(PointI p, int scale) => new(p.x * scale, p.y * scale);
    public static PointI operator *(int scale, PointI p) => p * scale;
    public static PointI operator /(PointI p, int scale) => new(p.x / scale, p.y / scale);
    public static bool operator ==(PointI lhs, PointI rhs) => lhs.Equals(rhs);
    public static bool operator !=(PointI lhs, PointI rhs) => !lhs.Equals(rhs);

    public void Clamp(PointI min, PointI max)
    {
        x = Number.Clamp(min.x, x, max.x);
        y = Number.Clamp(min.y, y, max.y);
    }

    /// <summary>Moves the point into the rectangle; the right and bottom edges are allowed too.</summary>
    public void Clamp(RectI bound) => Clamp(bound.LT, bound.RB);

    public readonly float Distance(PointI pos) => (float)Math.Sqrt(SquaredDistance(pos));

    public readonly float DistanceSqr(PointI pos) => SquaredDistance(pos);

    /// <summary>How many steps lie between the two cells when no step is diagonal.</summary>
    public readonly int TaxiDistance(PointI pos) => Math.Abs(x - pos.x) + Math.Abs(y - pos.y);

    public readonly Vector2 ToVector2() => new(x, y);

    public readonly bool Equals(PointI other) => x == other.x && y == other.y;

    public override readonly bool Equals(object? obj) => obj is PointI other && Equals(other);

    public override readonly int GetHashCode() => unchecked(x * -1521134295 + y + 1809320515);

    public override readonly string ToString() => $"{x}, {y}";

    readonly int SquaredDistance(PointI pos) => (x - pos.x) * (x - pos.x) + (y - pos.y) * (y - pos.y);
}
