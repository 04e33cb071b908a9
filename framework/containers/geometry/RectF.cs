/*
 * Stores a rectangle as four edges and works out size, corners, centre and area from them on each
 * read, so nothing has to be kept in step. Most changing methods compute a new value, often
 * through their copying counterpart, and assign it to this, so the arithmetic sits in one place.
 * Bounding checks the size first and then shares the moving code with restraining. The
 * constructors don't order the edges: a right edge below the left one gives a negative width,
 * which IsValid reports and FromTwoPoint avoids by sorting.
 */
namespace Quorin;

/// <summary>
/// A rectangle with fractional coordinates; points on its edges count as inside. <c>Move</c> changes the rectangle, <c>MoveRect</c>
/// returns a changed copy.
/// </summary>
public partial struct RectF(float left, float top, float right, float bottom) : IEquatable<RectF>
{
    public static readonly RectF ZeroRect = new(0, 0, 0, 0);
    /// <summary>
    /// NormalizedByRect and DenormalizedByRect use this as the relative frame, so its extent of 1
    /// is what makes their coordinates run from 0 to 1.
    /// </summary>
    public static readonly RectF UnitRect = new(0, 0, 1, 1);

    // Stored data refers to these four fields by name.
    public float left = left;
    public float top = top;
    public float right = right;
    public float bottom = bottom;

    /// <summary>
    /// The corners are taken as given: (5, 5) and (1, 1) give a width and height of -4.
    /// </summary>
    public RectF(PointF lt, PointF rb) : this(lt.x, lt.y, rb.x, rb.y) { }

    public RectF(RectF r) : this(r.left, r.top, r.right, r.bottom) { }

    /// <summary>
    /// Setting a single edge leaves the other three alone, so the size changes with it and the
    /// edges can end up reversed.
    /// </summary>
    public float Left { readonly get => left; set => left = value; }
    public float Top { readonly get => top; set => top = value; }
    public float Right { readonly get => right; set => right = value; }
    public float Bottom { readonly get => bottom; set => bottom = value; }

    /// <summary>
    /// Setting the width keeps the left edge and moves the right one; the height likewise keeps the
    /// top.
    /// </summary>
    public float Width { readonly get => right - left; set => right = left + value; }
    public float Height { readonly get => bottom - top; set => bottom = top + value; }
    public PointF Size { readonly get => new(Width, Height); set => SetSize(value); }
    /// <summary>
    /// Setting a corner moves its two edges only, and the opposite corner stays. On (0, 0, 10, 10),
    /// setting LT to (2, 3) leaves a size of 8 by 7. Use Move or SetCenter to keep the size.
    /// </summary>
    public PointF LT { readonly get => new(left, top); set => (left, top) = (value.x, value.y); }
    public PointF RT { readonly get => new(right, top); set => (right, top) = (value.x, value.y); }
    public PointF LB { readonly get => new(left, bottom); set => (left, bottom) = (value.x, value.y); }
    public PointF RB { readonly get => new(right, bottom); set => (right, bottom) = (value.x, value.y); }

    public PointF Center { readonly get => new((left + right) * 0.5f, (top + bottom) * 0.5f); set => SetCenter(value); }

    /// <summary>
    /// Negative when just one side is reversed, but positive again when both are, so the sign
    /// doesn't tell whether the rectangle is valid.
    /// </summary>
    public readonly float Area => Width * Height;

    /// <summary>True when width or height is zero.</summary>
    public readonly bool IsEmpty => Width == 0 || Height == 0;

    /// <summary>
    /// Compares two opposite corners, which cover all four edges. Both Equals methods end up here,
    /// so PointF's own equality decides for them too.
    /// </summary>
    public static bool operator ==(RectF lhs, RectF rhs) => lhs.LT == rhs.LT && lhs.RB == rhs.RB;
    public static bool operator !=(RectF lhs, RectF rhs) => !(lhs == rhs);

    public static RectF FromSize(float w, float h) => new(0, 0, w, h);

    public static RectF FromSize(PointF size) => new(0, 0, size.x, size.y);

    public static RectF FromBoundary(float left, float top, float right, float bottom) => new(left, top, right, bottom);

    public static RectF FromBoundary(PointF lt, PointF rb) => new(lt, rb);

    /// <summary>
    /// A negative width or height is not rejected; it puts right before left, or bottom before top.
    /// </summary>
    public static RectF FromPosSize(float left, float top, float width, float height) => new(left, top, left + width, top + height);

    public static RectF FromPosSize(PointF pos, PointF size) => new(pos, pos + size);

    public static RectF FromCenterSize(float cx, float cy, float width, float height) =>
        FromCenterHalfSize(cx, cy, width * 0.5f, height * 0.5f);

    public static RectF FromCenterSize(PointF center, PointF size) => FromCenterSize(center.x, center.y, size.x, size.y);

    public static RectF FromCenterHalfSize(float cx, float cy, float halfWidth, float halfHeight) =>
        new(cx - halfWidth, cy - halfHeight, cx + halfWidth, cy + halfHeight);

    public static RectF FromCenterHalfSize(PointF center, PointF halfSize) => new(center - halfSize, center + halfSize);

    /// <summary>The rectangle that has the two points as opposite corners, in either order.</summary>
    public static RectF FromTwoPoint(float x1, float y1, float x2, float y2) =>
        new(Math.Min(x1, x2), Math.Min(y1, y2), Math.Max(x1, x2), Math.Max(y1, y2));

    public static RectF FromTwoPoint(PointF p1, PointF p2) => FromTwoPoint(p1.x, p1.y, p2.x, p2.y);

    /// <summary>Interpolates between two rectangles, edge by edge. A <paramref name="t"/> below 0 or above 1 goes beyond them.</summary>
    public static RectF Lerp(RectF a, RectF b, float t) => new(
        (1 - t) * a.left + t * b.left,
        (1 - t) * a.top + t * b.top,
        (1 - t) * a.right + t * b.right,
        (1 - t) * a.bottom + t * b.bottom);

    public void SetBoundary(float left, float top, float right, float bottom) => this = new(left, top, right, bottom);

    public void SetBoundary(PointF lt, PointF rb) => this = new(lt, rb);

    public void SetPosSize(float left, float top, float width, float height) => this = FromPosSize(left, top, width, height);

    public void SetPosSize(PointF lt, PointF size) => this = FromPosSize(lt, size);

    public void SetSize(float w, float h) => (right, bottom) = (left + w, top + h);

    public void SetSize(PointF size) => SetSize(size.x, size.y);

    /// <summary>
    /// Size is read from the old edges before this is replaced. Moving (0, 0, 4, 2) to centre (5,
    /// 5) gives (3, 4, 7, 6).
    /// </summary>
    public void SetCenter(PointF center) => this = FromCenterSize(center, Size);

    public void SetCenter(float x, float y) => SetCenter(new PointF(x, y));

    /// <summary>Changes the size and keeps the centre.</summary>
    public void SetSizeOnCenter(PointF size) => this = FromCenterSize(Center, size);

    public void SetSizeOnCenter(float width, float height) => SetSizeOnCenter(new PointF(width, height));

    public void Move(float x, float y) => this = MoveRect(x, y);

    public void Move(PointF p) => this = MoveRect(p);

    public readonly RectF MoveRect(float x, float y) => new(left + x, top + y, right + x, bottom + y);

    public readonly RectF MoveRect(PointF p) => MoveRect(p.x, p.y);

    public void Intersect(RectF r) => this = IntersectRect(r);

    /// <summary>The overlap of the two rectangles. On an axis where they don't overlap, both edges become 0.</summary>
    public readonly RectF IntersectRect(RectF r)
    {
        // The inner edges win: the larger left and top, the smaller right and bottom. If the
        // rectangles lie apart on an axis, these come out in reverse order.
        var shared = new RectF(
            Math.Max(left, r.left), Math.Max(top, r.top), Math.Min(right, r.right), Math.Min(bottom, r.bottom));
        // Without this, a gap would leave a negative width, which IsEmpty doesn't count as empty,
        // and IsIntersected would report an overlap. Rectangles that only touch keep their common
        // edge, with width 0.
        if (shared.right < shared.left)
            shared.left = shared.right = 0;
        // The axes are reset separately. (0, 0, 4, 4) and (6, 1, 8, 3) give (0, 1, 0, 3): no
        // width, but the vertical overlap remains.
        if (shared.bottom < shared.top)
            shared.top = shared.bottom = 0;
        return shared;
    }

    /// <summary>Whether the rectangles overlap; touching is not enough.</summary>
    public readonly bool IsIntersected(RectF r) => !IntersectRect(r).IsEmpty;

    public readonly bool IsContained(float x, float y) => left <= x && x <= right && top <= y && y <= bottom;

    public readonly bool IsContained(PointF p) => IsContained(p.x, p.y);

    /// <summary>True when <paramref name="r"/> lies inside this rectangle.</summary>
    public readonly bool IsContained(RectF r) => left <= r.left && top <= r.top && right >= r.right && bottom >= r.bottom;

    public void Merge(RectF r) => this = MergeRect(r);

    /// <summary>
    /// The result also covers any gap between the two. Empty rectangles are not skipped: merging
    /// ZeroRect with (5, 5, 8, 8) gives (0, 0, 8, 8), so start a running merge from a real
    /// rectangle.
    /// </summary>
    public readonly RectF MergeRect(RectF r) =>
        new(Math.Min(left, r.left), Math.Min(top, r.top), Math.Max(right, r.right), Math.Max(bottom, r.bottom));

    public void Expand(float left, float top, float right, float bottom) => this = ExpandRect(left, top, right, bottom);

    public void Expand(float x, float y) => this = ExpandRect(x, y);

    public void Expand(PointF d) => this = ExpandRect(d);

    public void Expand(float d) => this = ExpandRect(d);

    /// <summary>Moves each edge outwards by its amount; a negative amount moves it inwards.</summary>
    public readonly RectF ExpandRect(float left, float top, float right, float bottom) =>
        new(this.left - left, this.top - top, this.right + right, this.bottom + bottom);

    /// <summary>
    /// Each amount applies to both sides, so the width grows by twice x. With x = -6, a width of 10
    /// becomes -2, as nothing stops the edges from crossing.
    /// </summary>
    public readonly RectF ExpandRect(float x, float y) => ExpandRect(x, y, x, y);

    public readonly RectF ExpandRect(PointF d) => ExpandRect(d.x, d.y);

    public readonly RectF ExpandRect(float d) => ExpandRect(d, d);

    /// <summary>
    /// A positive err demands that much spare room on each axis, while a negative one tolerates a
    /// slight excess.
    /// </summary>
    public readonly bool IsBoundable(RectF bound, float err = 0) =>
        Width + err <= bound.Width && Height + err <= bound.Height;

    /// <summary>Moves the rectangle into <paramref name="bound"/>; throws when it is too large for that.</summary>
    public void Bound(RectF bound) => this = BoundRect(bound);

    /// <summary>
    /// After the size check, the shrinking step in RestrainRect has nothing to cut, so the
    /// rectangle is only moved.
    /// </summary>
    public readonly RectF BoundRect(RectF bound) => IsBoundable(bound)
        ? RestrainRect(bound)
        : throw new ArgumentException("Rect.BoundRect() : Bound Rect is too small");

    /// <summary>Moves the rectangle into <paramref name="bound"/>, and makes it smaller first if it is too large.</summary>
    public void Restrain(RectF bound) => this = RestrainRect(bound);

    public readonly RectF RestrainRect(RectF bound)
    {
        // The size is cut before moving because the shift below needs the right and bottom edges
        // of the reduced rectangle. The left top corner stays put here.
        var fitting = FromPosSize(left, top, Math.Min(Width, bound.Width), Math.Min(Height, bound.Height));
        // An edge before the bound is pushed forward; otherwise the far edge is pulled back, and
        // the 0 prevents a shift when it already fits. In bound (0, 0, 10, 10), (8, -3, 12, 1)
        // moves by -2 and 3 to (6, 0, 10, 4).
        return fitting.MoveRect(
            left < bound.left ? bound.left - left : Math.Min(bound.right - fitting.right, 0),
            top < bound.top ? bound.top - top : Math.Min(bound.bottom - fitting.bottom, 0));
    }

    /// <summary>A rough test: whether the bounding box of the line overlaps the rectangle. The line itself may still miss it.</summary>
    public readonly bool IntersectLine(float x1, float y1, float x2, float y2) =>
        Math.Max(x1, x2) >= left && Math.Min(x1, x2) <= right &&
        Math.Max(y1, y2) >= top && Math.Min(y1, y2) <= bottom;

    public readonly bool IntersectLine(PointF p1, PointF p2) => IntersectLine(p1.x, p1.y, p2.x, p2.y);

    /// <summary>
    /// Zero width or height still counts as valid; only reversed edges fail.
    /// </summary>
    public readonly bool IsValid() => Width >= 0 && Height >= 0;

    /// <summary>
    /// The tolerance applies to each edge position, not to width or height.
    /// </summary>
    public readonly bool Approximately(RectF rhs, float eps) =>
        left.Approximately(rhs.left, eps) && top.Approximately(rhs.top, eps) &&
        right.Approximately(rhs.right, eps) && bottom.Approximately(rhs.bottom, eps);

    public readonly bool Equals(RectF r) => this == r;

    public override readonly bool Equals(object? obj) => obj is RectF r && Equals(r);

    /// <summary>
    /// Equal rectangles must give equal hashes, so keep this in step with the equality operator.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(left, top, right, bottom);

    public override readonly string ToString() => $"RectF({left}, {top}, {right}, {bottom})";
}
