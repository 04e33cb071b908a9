/*
 * Lays out children in equal cells, filling a row from the left before starting the next one
 * below. Measure reports the room needed, and Arrange turns each child's index into a column or a
 * row. The row count depends on the node's width, so widths must be set before heights are
 * measured.
 */
namespace Engine;

/// <summary>Places its children in cells of one size, row by row.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize { get; set => ChangeLayout(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => ChangeLayout(ref field, value); }

    /// <summary>How many cells a row has; 0 stands for as many as fit.</summary>
    public int Columns { get; set => ChangeLayout(ref field, value); }

    protected override void Measure(int axis)
    {
        if (axis == 0)
        {
            // Without fixed columns the preferred shape is near a square: 10 children ask for 4
            // columns.
            var wished = Columns > 0 ? Columns : (int)MathF.Ceiling(MathF.Sqrt(Children.Count));
            Ask(0, Length(0, Columns > 0 ? Columns : 1) + PaddingOf(0), Length(0, wished) + PaddingOf(0), -1);
            return;
        }
        var height = Length(1, Rows) + PaddingOf(1);
        Ask(1, height, height, -1);
    }

    protected override void Arrange(int axis)
    {
        var across = Math.Min(Across, Math.Max(Children.Count, 1));
        var start = StartOf(axis, Length(axis, axis == 0 ? across : Rows));
        for (var i = 0; i < Children.Count; i++)
        {
            var place = axis == 0 ? i % across : i / across;
            Put(Children[i], axis, start + place * (CellSize[axis] + Spacing[axis]), CellSize[axis]);
        }
    }

    /// <summary>
    /// A row has one gap fewer than cells, hence the added spacing: width 320, cells of 100 and
    /// gaps of 10 give 330 / 110 = 3.
    /// </summary>
    int Across => Columns > 0 ? Columns
        : Math.Max(1, (int)((RectTr.Rect.width - PaddingOf(0) + Spacing.X + 0.001f) / Math.Max(CellSize.X + Spacing.X, 0.001f)));

    int Rows => (Children.Count + Across - 1) / Across;
    float Length(int axis, int cells) => cells <= 0 ? 0 : cells * (CellSize[axis] + Spacing[axis]) - Spacing[axis];
}
