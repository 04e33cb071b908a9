namespace Quorin;

/// <summary>
/// A rectangle of cells: left and top are its first column and row, right and bottom the first ones outside. <c>Move</c> changes it,
/// <c>MoveRect</c> returns a copy.
/// </summary>
public struct RectI(int left, int top, int right, int bottom) : IEquatable<RectI>
{
    public static readonly RectI ZeroRect = new(0, 0, 0, 0);
    public static readonly RectI UnitRect = new(0, 0, 1, 1);

    // Stored data refers to these four fields by name.
    public int left = left;
    public int top = top;
    public int right = right;
    public int bottom = bottom;

    public RectI(PointI lt, PointI rb) : this(lt.x, lt.y, rb.x, rb.y) { }

    public RectI(RectI r) : this(r.left, r.top, r.right, r.bottom) { }

    public int Left { readonly get => left; set => left = value; }
    public int Top { readonly get => top; set => top = value; }
    public int Right { readonly get => right; set => right = value; }
    public int Bottom { readonly get => bottom; set => bottom = value; }

    public int Width { readonly get => right - left; set => right = left + value; }
    public int Height { readonly get => bottom - top; set => bottom = top + value; }
    public PointI Size { readonly get => new(Width, Height); set => SetSize(value); }
    public PointI LT { readonly get => new(left, top); set => (left, top) = (value.x, value.y); }
    public PointI RT { readonly get => new(right, top); set => (right, top) = (value.x, value.y); }
    public PointI LB { readonly get => new(left, bottom); set => (left, bottom) = (value.x, value.y); }
    public PointI RB { readonly get => new(right, bottom); set => (right, bottom) = (value.x, value.y); }

    /// <summary>The middle cell; the one further left and up when there are two.</summary>
    public PointI Center { readonly get => new(left + Width / 2, top + Height / 2); set => SetCenter(value); }

    public readonly int Area => Width * Height;

    /// <summary>True only when width and height are both zero.</summary>
    public readonly bool Empty => left == right && top == bottom;

    public readonly bool Reversed => Width < 0 || Height < 0;

    public static bool operator ==(RectI lhs, RectI rhs) => lhs.Equals(rhs);
    public static bool operator !=(RectI lhs, RectI rhs) => !lhs.Equals(rhs);

    public static RectI FromSize(int w, int h) => new(0, 0, w, h);

    public static RectI FromSize(PointI size) => new(0, 0, size.x, size.y);

    public static RectI FromBoundary(int left, int top, int right, int bottom) => new(left, top, right, bottom);

    public static RectI FromBoundary(PointI lt, PointI rb) => new(lt, rb);

    public static RectI FromPosSize(int left, int top, int width, int height) => new(left, top, left + width, top + height);

    public static RectI FromPosSize(PointI pos, PointI size) => new(pos, pos + size);

    /// <summary>Creates a rectangle around a cell. An odd size puts the extra cell on the right or bottom.</summary>
    public static RectI FromCenterSize(int cx, int cy, int width, int height) =>
        new(cx - width / 2, cy - height / 2, cx + width / 2 + (width & 1), cy + height / 2 + (height & 1));

    public static RectI FromCenterSize(PointI center, PointI size) => FromCenterSize(center.x, center.y, size.x, size.y);

    public static RectI FromCenterHalfSize(int cx, int cy, int halfWidth, int halfHeight) =>
        new(cx - halfWidth, cy - halfHeight, cx + halfWidth, cy + halfHeight);

    public static RectI FromCenterHalfSize(PointI center, PointI halfSize) => new(center - halfSize, center + halfSize);

    /// <summary>The rectangle that has the two points as opposite corners, in either order.</summary>
    public static RectI FromTwoPoint(int x1, int y1, int x2, int y2) =>
        new(Math.Min(x1, x2), Math.Min(y1, y2), Math.Max(x1, x2), Math.Max(y1, y2));

    public static RectI FromTwoPoint(PointI p1, PointI p2) => FromTwoPoint(p1.x, p1.y, p2.x, p2.y);

    public void SetBoundary(int left, int top, int right, int bottom) => this = new(left, top, right, bottom);

    public void SetBoundary(PointI lt, PointI rb) => this = new(lt, rb);

    public void SetPosSize(int left, int top, int width, int height) => this = FromPosSize(left, top, width, height);

    public void SetPosSize(PointI lt, PointI size) => this = FromPosSize(lt, size);

    public void SetSize(int w, int h) => (right, bottom) = (left + w, top + h);

    public void SetSize(PointI size) => SetSize(size.x, size.y);

    public void SetCenter(PointI center) => this = FromCenterSize(center, Size);

    public void SetCenter(int x, int y) => SetCenter(new PointI(x, y));

    /// <summary>Changes the size and keeps the centre.</summary>
    public void SetSizeOnCenter(PointI size) => this = FromCenterSize(Center, size);

    public void SetSizeOnCenter(int width, int height) => SetSizeOnCenter(new PointI(width, height));

    public void Move(int x, int y) => this = MoveRect(x, y);

    public void Move(PointI p) => this = MoveRect(p);

    public readonly RectI MoveRect(int x, int y) => new(left + x, top + y, right + x, bottom + y);

    public readonly RectI MoveRect(PointI p) => MoveRect(p.x, p.y);

    public void Intersect(RectI r) => this = IntersectRect(r);

    /// <summary>The overlap of the two rectangles; its width or height is negative when they lie apart.</summary>
    public readonly RectI IntersectRect(RectI r) =>
        new(Math.Max(left, r.left), Math.Max(top, r.top), Math.Min(right, r.right), Math.Min(bottom, r.bottom));

    /// <summary>Whether the rectangles have at least one cell in common.</summary>
    public readonly bool IsIntersected(RectI r)
    {
        var shared = IntersectRect(r);
        return shared.Width > 0 && shared.Height > 0;
    }

    public readonly bool IsContained(int x, int y) => left <= x && x < right && top <= y && y < bottom;

    public readonly bool IsContained(PointI p) => IsContained(p.x, p.y);

    /// <summary>True when <paramref name="r"/> lies inside this rectangle.</summary>
    public readonly bool IsContained(RectI r) => left <= r.left && top <= r.top && right >= r.right && bottom >= r.bottom;

    public void Merge(RectI r) => this = MergeRect(r);

    public readonly RectI MergeRect(RectI r) =>
        new(Math.Min(left, r.left), Math.Min(top, r.top), Math.Max(right, r.right), Math.Max(bottom, r.bottom));

    public void Expand(int left, int top, int right, int bottom) => this = ExpandRect(left, top, right, bottom);

    public void Expand(int x, int y) => this = ExpandRect(x, y);

    public void Expand(PointI d) => this = ExpandRect(d);

    public void Expand(int d) => this = ExpandRect(d);

    /// <summary>Moves each edge outwards by its amount; a negative amount moves it inwards.</summary>
    public readonly RectI ExpandRect(int left, int top, int right, int bottom) =>
        new(this.left - left, this.top - top, this.right + right, this.bottom + bottom);

    public readonly RectI ExpandRect(int x, int y) => ExpandRect(x, y, x, y);

    public readonly RectI ExpandRect(PointI d) => ExpandRect(d.x, d.y);

    public readonly RectI ExpandRect(int d) => ExpandRect(d, d);

    public readonly bool IsBoundable(RectI bound) => Width <= bound.Width && Height <= bound.Height;

    /// <summary>Moves the rectangle into <paramref name="bound"/>; throws when it is too large for that.</summary>
    public void Bound(RectI bound) => this = BoundRect(bound);

    public readonly RectI BoundRect(RectI bound) => IsBoundable(bound)
        ? RestrainRect(bound)
        : throw new ArgumentException("Rect.BoundRect() : Bound Rect is too small");

    /// <summary>Moves the rectangle into <paramref name="bound"/>, and makes it smaller first if it is too large.</summary>
    public void Restrain(RectI bound) => this = RestrainRect(bound);

    public readonly RectI RestrainRect(RectI bound)
    {
        var fitting = FromPosSize(left, top, Math.Min(Width, bound.Width), Math.Min(Height, bound.Height));
        return fitting.MoveRect(
            left < bound.left ? bound.left - left : Math.Min(bound.right - fitting.right, 0),
            top < bound.top ? bound.top - top : Math.Min(bound.bottom - fitting.bottom, 0));
    }

    /// <summary>A rough test: whether the bounding box of the line overlaps the rectangle. The line itself may still miss it.</summary>
    public readonly bool IntersectLine(int x1, int y1, int x2, int y2) =>
        Math.Max(x1, x2) >= left && Math.Min(x1, x2) < right &&
        Math.Max(y1, y2) >= top && Math.Min(y1, y2) < bottom;

    public readonly bool IntersectLine(PointI p1, PointI p2) => IntersectLine(p1.x, p1.y, p2.x, p2.y);

    public readonly bool IsValid() => Width >= 0 && Height >= 0;

    /// <summary>Calls the action with x and y of every cell, row by row.</summary>
    public readonly void ForEach2D(Action<int, int> action)
    {
        for (var y = top; y < bottom; y++)
        {
            for (var x = left; x < right; x++)
                action(x, y);
        }
    }

    public readonly bool Equals(RectI r) => left == r.left && top == r.top && right == r.right && bottom == r.bottom;

    public readonly bool IsSame(RectI r) => Equals(r);

    public override readonly bool Equals(object? obj) => obj is RectI r && Equals(r);

    public override readonly int GetHashCode() => HashCode.Combine(left, top, right, bottom);

    public override readonly string ToString() => $"RectI({left}, {top}, {right}, {bottom})";
}
