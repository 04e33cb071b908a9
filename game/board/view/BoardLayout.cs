namespace Varnok;

/// <summary>One picture of the board's background.</summary>
/// <param name="Template">The name of the template below the Stage folder.</param>
/// <param name="Position">The position in cells.</param>
readonly record struct BoardPart(string Template, Vector2 Position, StageSortingOrder Order = StageSortingOrder.Board);

/// <summary>Finds the pictures of the board's background: a plate for each cell, and a stitched rim around all of them.</summary>
static class BoardLayout
{
    /// <param name="isFilled">Whether a cell belongs to the board; also called for cells outside the size.</param>
    public static IEnumerable<BoardPart> Parts(PointI size, Func<PointI, bool> isFilled)
    {
        foreach (var cell in CellsOf(size))
        {
            if (!isFilled(cell)) continue;
            yield return new("BoardFill", cell.ToVector2());
            yield return new("Cell", cell.ToVector2(), StageSortingOrder.Cell);
        }
        // The rim comes last, so that it lies over all plates.
        foreach (var (name, position) in Rim(size, isFilled)) yield return new("Board" + name, position);
    }

    /// <summary>Returns the sides and corners of the rim around the filled cells, with positions in cells.</summary>
    public static IEnumerable<(string Name, Vector2 Position)> Rim(PointI size, Func<PointI, bool> isFilled)
    {
        foreach (var cell in CellsOf(size))
            foreach (var (name, x, y) in isFilled(cell) ? OuterRim(new(cell, isFilled)) : InnerCorners(new(cell, isFilled)))
                yield return (name, new(cell.x + x, cell.y + y));
    }

    /// <summary>Returns the rim outside a cell. Where it runs straight on, a second side covers the seam to the next cell.</summary>
    static IEnumerable<(string Name, float X, float Y)> OuterRim(Neighbours at)
    {
        if (!at.Top)
        {
            yield return ("SideTop", 0, -0.5f);
            if (at.Right && !at.RightTop) yield return ("SideTop", 0.5f, -0.5f);
        }
        if (!at.Right)
        {
            yield return ("SideRight", 0.5f, 0);
            if (at.Bottom && !at.RightBottom) yield return ("SideRight", 0.5f, 0.5f);
        }
        if (!at.Bottom)
        {
            yield return ("SideBottom", 0, 0.5f);
            if (at.Right && !at.RightBottom) yield return ("SideBottom", 0.5f, 0.5f);
        }
        if (!at.Left)
        {
            yield return ("SideLeft", -0.5f, 0);
            if (at.Bottom && !at.LeftBottom) yield return ("SideLeft", -0.5f, 0.5f);
        }
        if (!at.Left && !at.Top && !at.LeftTop) yield return ("CornerOutLT", -0.5f, -0.5f);
        if (!at.Right && !at.Top && !at.RightTop) yield return ("CornerOutRT", 0.5f, -0.5f);
        if (!at.Right && !at.Bottom && !at.RightBottom) yield return ("CornerOutRB", 0.5f, 0.5f);
        if (!at.Left && !at.Bottom && !at.LeftBottom) yield return ("CornerOutLB", -0.5f, 0.5f);
    }

    static IEnumerable<(string Name, float X, float Y)> InnerCorners(Neighbours at)
    {
        if (at.Top && at.Left) yield return ("CornerInLT", -0.5f, -0.5f);
        if (at.Top && at.Right) yield return ("CornerInRT", 0.5f, -0.5f);
        if (at.Right && at.Bottom) yield return ("CornerInRB", 0.5f, 0.5f);
        if (at.Bottom && at.Left) yield return ("CornerInLB", -0.5f, 0.5f);
    }

    static IEnumerable<PointI> CellsOf(PointI size)
    {
        for (var x = 0; x < size.x; x++)
            for (var y = 0; y < size.y; y++)
                yield return new(x, y);
    }

    /// <summary>The neighbours of a cell that belong to the board.</summary>
    readonly struct Neighbours(PointI cell, Func<PointI, bool> isFilled)
    {
        public readonly bool Top = isFilled(new(cell.x, cell.y - 1)), Bottom = isFilled(new(cell.x, cell.y + 1));
        public readonly bool Left = isFilled(new(cell.x - 1, cell.y)), Right = isFilled(new(cell.x + 1, cell.y));
        public readonly bool LeftTop = isFilled(new(cell.x - 1, cell.y - 1)), RightTop = isFilled(new(cell.x + 1, cell.y - 1));
        public readonly bool LeftBottom = isFilled(new(cell.x - 1, cell.y + 1)), RightBottom = isFilled(new(cell.x + 1, cell.y + 1));
    }
}
