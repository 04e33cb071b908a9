namespace Varnok;

/// <summary>Takes ready matches off a shuffled board. Works on the grid; the pieces follow when they are told to.</summary>
public abstract class MatchRemover : ResettableEntity
{
    readonly List<TileColor> freeColors = [];

    [Injection] protected StageData StageData = null!;
    [Injection] protected Grid Grid = null!;
    [Injection] protected MatchTester Tester = null!;

    /// <summary>Cells that still match.</summary>
    public List<PointI> FailedCells { get; } = [];

    /// <summary>True when no match is left.</summary>
    public bool RemoveAll()
    {
        FailedCells.Clear();
        for (var x = 0; x < Grid.Size.x; x++)
            for (var y = Grid.Size.y - 1; y >= 0; y--)
                if (Grid.GetTile<ColorTile>(new(x, y)) is { } tile && IsMatchable(tile.Cell) && !OnRemove(tile))
                    FailedCells.Add(new(x, y));
        FailedCells.RemoveAll(cell => !IsMatchable(cell));
        return FailedCells.Count == 0;
    }

    /// <summary>Colours that the stage uses and that neither the cell nor a neighbour has; valid until the next call.</summary>
    protected List<TileColor> FindFreeColors(PointI cell)
    {
        freeColors.Clear();
        freeColors.AddRange(StageData.UsableColors);
        RemoveColorOf(cell);
        RemoveColorOf(cell.NextTop);
        RemoveColorOf(cell.NextRight);
        RemoveColorOf(cell.NextBottom);
        RemoveColorOf(cell.NextLeft);
        return freeColors;
    }

    /// <summary>Puts another colour where the piece stands; false when none fits.</summary>
    protected abstract bool OnRemove(ColorTile tile);

    protected override bool OnSetup() => true;
    protected override void OnCleanup() => FailedCells.Clear();

    bool IsMatchable(PointI cell) => Tester.MatchTest(cell, false).Success;

    void RemoveColorOf(PointI cell)
    {
        if (Grid.GetTile<ColorTile>(cell) is { } tile) freeColors.Remove(tile.TileColor);
    }
}
