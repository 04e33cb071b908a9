namespace Quorin;

// Converts rectangles and points into coordinates relative to another rectangle, from 0 to 1 on each axis, and back.
public partial struct RectF
{
    /// <summary>Where the point lies relative to this rectangle: (0, 0) is its left top corner, (1, 1) its right bottom corner.</summary>
    public readonly PointF GetNormalizedPoint(PointF p) => new((p.x - left) / Width, (p.y - top) / Height);

    public readonly PointF GetDenormalizedPoint(PointF q) => new(left + Width * q.x, top + Height * q.y);

    public void NormalizedBy(RectF frame) => this = NormalizedByRect(frame);

    public readonly RectF NormalizedByRect(RectF frame) => ProportionRect(frame, UnitRect);

    public void DenormalizedBy(RectF frame) => this = DenormalizedByRect(frame);

    public readonly RectF DenormalizedByRect(RectF frame) => ProportionRect(UnitRect, frame);

    /// <summary>The rectangle that <see cref="DenormalizedByRect"/> would need to turn <paramref name="rel"/> into this one.</summary>
    public readonly RectF CalculateBaseRect(RectF rel)
    {
        var (width, height) = (Width / rel.Width, Height / rel.Height);
        return FromPosSize(left - width * rel.left, top - height * rel.top, width, height);
    }

    /// <summary>Moves and scales this rectangle so that it lies in <paramref name="to"/> as it lay in <paramref name="from"/>.</summary>
    public void Proportion(RectF from, RectF to) => this = ProportionRect(from, to);

    public readonly RectF ProportionRect(RectF from, RectF to) => FromPosSize(
        to.left + (left - from.left) * to.Width / from.Width,
        to.top + (top - from.top) * to.Height / from.Height,
        Width * to.Width / from.Width,
        Height * to.Height / from.Height);
}
