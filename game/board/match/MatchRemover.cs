namespace Varnok;

/// <summary>Removes ready matches from a shuffled or new board. It changes the grid; pieces on the screen are moved afterwards.</summary>
public abstract class MatchRemover : ResettableEntity
{
    readonly List<TileColor> freeColors = [];

    [Injection] protected StageData StageData = null!;
    [Injection] protected Grid Grid = null!;
    [Injection] protected MatchTester Tester = null!;

    /// <summary>The cells that still match after <see cref="RemoveAll"/>.</summary>
    public List<PointI> FailedCells { get; } = [];

    /// <summary>Removes all ready matches. Returns false when some are left.</summary>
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

    /// <summary>Finds the stage's colours that neither the cell nor a neighbour has; the next call overwrites the list.</summary>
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

    /// <summary>Gives the cell of the piece another colour; returns false when none fits.</summary>
    protected abstract bool OnRemove(ColorTile tile);

    protected override bool OnSetup() => true;
    protected override void OnCleanup() => FailedCells.Clear();

    bool IsMatchable(PointI cell) => Tester.MatchTest(cell, false).Success;

    void RemoveColorOf(PointI cell)
    {
        if (Grid.GetTile<ColorTile>(cell) is { } tile) freeColors.Remove(tile.TileColor);
    }
}
