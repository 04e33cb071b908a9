namespace Quorin;

/// <summary>Rectangles and points expressed in the unit frame of another rectangle, and back.</summary>
public partial struct RectF
{
    /// <summary>The point as fractions of this rectangle: (0, 0) at left and top, (1, 1) at right and bottom.</summary>
    public readonly PointF GetNormalizedPoint(PointF p) => new((p.x - left) / Width, (p.y - top) / Height);

    public readonly PointF GetDenormalizedPoint(PointF q) => new(left + Width * q.x, top + Height * q.y);

    public void NormalizedBy(RectF frame) => this = NormalizedByRect(frame);

    public readonly RectF NormalizedByRect(RectF frame) => ProportionRect(frame, UnitRect);

    public void DenormalizedBy(RectF frame) => this = DenormalizedByRect(frame);

    public readonly RectF DenormalizedByRect(RectF frame) => ProportionRect(UnitRect, frame);

    /// <summary>The frame in which <paramref name="rel"/> stands for this rectangle.</summary>
    public readonly RectF CalculateBaseRect(RectF rel)
    {
        var (width, height) = (Width / rel.Width, Height / rel.Height);
        return FromPosSize(left - width * rel.left, top - height * rel.top, width, height);
    }

    /// <summary>Carries the rectangle over from one frame into another.</summary>
    public void Proportion(RectF from, RectF to) => this = ProportionRect(from, to);

    public readonly RectF ProportionRect(RectF from, RectF to) => FromPosSize(
        to.left + (left - from.left) * to.Width / from.Width,
        to.top + (top - from.top) * to.Height / from.Height,
        Width * to.Width / from.Width,
        Height * to.Height / from.Height);
}
