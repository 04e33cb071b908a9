/*
 * Measure reports the grid's lengths through Ask, and Arrange gives each child its column or row
 * by index. With columns at 0, the column count comes from the node's current width, so that width
 * must be settled before heights are measured.
 */
namespace Engine;

/// <summary>Children in cells of one size, row by row.</summary>
public sealed class GridLayout : LayoutGroup
{
    Vector2 cellSize = new(100), spacing;
    int columns;

    public Vector2 CellSize { get => cellSize; set => ChangeLayout(ref cellSize, value); }
    public Vector2 Spacing { get => spacing; set => ChangeLayout(ref spacing, value); }

    /// <summary>0: as many as fit.</summary>
    public int Columns { get => columns; set => ChangeLayout(ref columns, value); }

    protected override void Measure(int axis)
    {
        if (axis == 0)
        {
            var wished = columns > 0 ? columns : (int)MathF.Ceiling(MathF.Sqrt(Children.Count));
            Ask(0, Length(0, columns > 0 ? columns : 1) + PaddingOf(0), Length(0, wished) + PaddingOf(0), -1);
            return;
        }
        var height = Length(1, Rows) + PaddingOf(1);
        Ask(1, height, height, -1);
    }

    protected override void Arrange(int axis)
    {
        // Two children in five columns are aligned as a block of two.
        var across = Math.Min(Across, Math.Max(Children.Count, 1));
        var start = StartOf(axis, Length(axis, axis == 0 ? across : Rows));
        for (var i = 0; i < Children.Count; i++)
        {
            var place = axis == 0 ? i % across : i / across;
            Put(Children[i], axis, start + place * (cellSize[axis] + spacing[axis]), cellSize[axis]);
        }
    }

    /// <summary>
    /// A width of 320 with cells of 100, spacing 10 and no padding gives 330 / 110 = 3 columns; the
    /// 0.001 absorbs rounding errors.
    /// </summary>
    int Across => columns > 0 ? columns
        : Math.Max(1, (int)((RectTr.Rect.width - PaddingOf(0) + spacing.X + 0.001f) / Math.Max(cellSize.X + spacing.X, 0.001f)));

    /// <summary>
    /// Rounds up: 7 children at 3 across need 3 rows.
    /// </summary>
    int Rows => (Children.Count + Across - 1) / Across;
    float Length(int axis, int cells) => cells <= 0 ? 0 : cells * (cellSize[axis] + spacing[axis]) - spacing[axis];
}
