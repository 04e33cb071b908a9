namespace Quorin.Tests;

public class RectangleTests
{
    static readonly RectI Board = new(0, 0, 4, 4);

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(3, 3, true)]
    [InlineData(4, 0, false)]
    [InlineData(0, 4, false)]
    [InlineData(-1, 2, false)]
    public void Right_and_bottom_cells_lie_outside(int x, int y, bool isInside)
    {
        Assert.Equal(isInside, Board.IsContained(x, y));
        Assert.True(new RectF(0, 0, 4, 4).IsContained(4, 4));
        Assert.True(new RangeI(0, 4).IsContained(4));
    }

    [Theory]
    [InlineData(3, 3, 9, 9, true)]
    [InlineData(4, 0, 9, 4, false)]     // they only touch along an edge
    [InlineData(4, 4, 9, 9, false)]     // they only touch at a corner
    [InlineData(6, 0, 9, 4, false)]
    [InlineData(6, 6, 9, 9, false)]
    public void Rectangles_meet_when_they_share_a_cell(int left, int top, int right, int bottom, bool meet) =>
        Assert.Equal(meet, Board.IsIntersected(new(left, top, right, bottom)));

    [Fact]
    public void Odd_sizes_put_the_extra_cell_right_and_below()
    {
        var rect = RectI.FromCenterSize(10, 10, 3, 4);
        Assert.Equal(new(9, 8, 12, 12), rect);
        rect.Center = new(0, 0);
        Assert.Equal(new(-1, -2, 2, 2), rect);
    }

    [Theory]
    [InlineData(-2, 1, 3, 4, 0, 1, 5, 4)]
    [InlineData(8, 8, 12, 12, 6, 6, 10, 10)]
    [InlineData(2, 2, 3, 3, 2, 2, 3, 3)]
    [InlineData(3, 0, 14, 2, 0, 0, 10, 2)]      // too wide: only RestrainRect accepts it
    public void A_rectangle_is_moved_into_its_bounds(int l, int t, int r, int b, int l2, int t2, int r2, int b2)
    {
        var (rect, bound, expected) = (new RectI(l, t, r, b), RectI.FromSize(10, 10), new RectI(l2, t2, r2, b2));
        Assert.Equal(expected, rect.RestrainRect(bound));
        if (rect.Width <= 10)
            Assert.Equal(expected, rect.BoundRect(bound));
        else
            Assert.Throws<ArgumentException>(() => rect.BoundRect(bound));
    }

    [Fact]
    public void Frames_carry_a_rectangle_over_and_back()
    {
        var (rect, frame) = (new RectF(3, 4, 5, 8), new RectF(1, 2, 9, 12));
        var relative = rect.NormalizedByRect(frame);
        Assert.True(relative.Approximately(new(0.25f, 0.2f, 0.5f, 0.6f), 0.0001f));
        Assert.True(relative.DenormalizedByRect(frame).Approximately(rect, 0.0001f));
        Assert.True(rect.CalculateBaseRect(relative).Approximately(frame, 0.0001f));
    }

    [Theory]
    [InlineData(-3, 2, 0, 10, 0, 5)]
    [InlineData(8, 12, 0, 5, 1, 5)]
    [InlineData(0, 12, 0, 10, 0, 10)]
    public void A_range_is_moved_into_its_bounds(int min, int max, int boundMin, int boundMax, int min2, int max2) =>
        Assert.Equal(new RangeI(min2, max2), new RangeI(min, max).RestrainRange(new(boundMin, boundMax)));

    [Fact]
    public void Neighbours_follow_the_axis_that_was_asked_for()
    {
        var cell = new PointI(5, 5);
        Assert.Equal(new(5, 4), cell.NextTop);
        Assert.Equal(new(5, 6), cell.NextUp);
        Assert.Equal(cell.NextLT, cell.NextLD);
        Assert.Equal(new(2, -2), new PointI(new PointF(2.7f, -2.7f)));
    }

    [Fact]
    public void Distances_are_straight_or_go_by_steps()
    {
        var (from, to) = (new PointI(4, 1), new PointI(1, 5));
        Assert.Equal((5, 25, 7), (from.Distance(to), from.DistanceSqr(to), from.TaxiDistance(to)));
    }

    // The directions are meant with y pointing up.
    [Fact]
    public void Positive_angles_turn_to_the_left()
    {
        Assert.True(Vector2.UnitX.Rotate(90).Approximately(Vector2.UnitY, 0.0001f));
        Assert.Equal((Vector2.UnitY, -Vector2.UnitY), (Vector2.UnitX.RotateCCW90(), Vector2.UnitX.Perpendicular()));
        Assert.True(Vector3.UnitX.XZVectorRotate(MathF.PI / 2).Approximately(Vector3.UnitZ, 0.0001f));
    }
}
