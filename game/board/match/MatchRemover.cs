namespace Varnok;

/// <summary>Takes ready matches off a shuffled board. Works on the grid; the pieces follow when they are told to.</summary>
public abstract class MatchRemover : ResettableEntity
{
    protected readonly List<TileColor> TempColors = [];

    [Injection] protected StageData StageData = null!;
    [Injection] protected Grid Grid = null!;
    [Injection] protected MatchTester Tester = null!;

    /// <summary>Cells that still match.</summary>
    public List<PointI> FailedCells { get; } = [];

    /// <summary>True when no match is left.</summary>
    public bool RemoveAll()
    {
        FailedCells.Clear();
        OnRemove();
        FailedCells.RemoveAll(cell => !IsMatchable(cell));
        return FailedCells.Count == 0;
    }

    protected bool IsMatchable(PointI cell) => Tester.MatchTest(cell, false).Success;

    /// <summary>Colours that the stage uses and that neither the cell nor a neighbour has; valid until the next call.</summary>
    protected List<TileColor> FindFreeColors(PointI cell)
    {
        TempColors.Clear();
        TempColors.AddRange(StageData.UsableColors);
        RemoveColorOf(cell);
        RemoveColorOf(cell.NextTop);
        RemoveColorOf(cell.NextRight);
        RemoveColorOf(cell.NextBottom);
        RemoveColorOf(cell.NextLeft);
        return TempColors;
    }

    protected abstract void OnRemove();
    protected override bool OnSetup() => true;
    protected override void OnCleanup() => FailedCells.Clear();

    void RemoveColorOf(PointI cell)
    {
        if (Grid.GetTile<ColorTile>(cell, false) is { } tile) TempColors.Remove(tile.TileColor);
    }
}
