namespace Varnok;

/// <summary>A goal to dye every cell of the stage.</summary>
public class DyeObjective : Objective
{
    [Injection] readonly Muffler muffler = null!;

    /// <summary>The dye of the stage; null when it has neither dye nor bottles.</summary>
    static Dye? Dye => EntitySystem.Get<Dye>();

    public override bool HasTargetsUnderMuffler => true;

    public override bool IsServedByButterflyFrom(PointI from) => IsSpread(from) || EntitySystem.IsExist<DyeBottleTile>();

    public bool IsSpread(PointI cell) => Dye?.IsSpread(cell) == true;

    public override int GetSceneObjectiveCount(FindOptions options) => Grid.GetCells(options).Count(cell => !IsSpread(cell));

    protected override void FindScoreCells(List<PointI> workCells, List<PointI> targetCells, DestroyType dType, Dictionary<PointI, AutoPlay.Score> scores) =>
        ScoreAll(FindReachedCells(workCells, targetCells).Where(cell => !IsSpread(cell)), scores);

    protected override void SetCounts()
    {
        ObjectiveCount = StageData.Cells.Count;
        CollectedCount = Dye?.Count ?? 0;
    }

    /// <summary>Finds the targets: first bottles, then undyed cells, and last those behind blockers or under mufflers.</summary>
    protected override void FindTargets()
    {
        foreach (var cell in StageData.Cells)
        {
            if (!Grid.IsActive(cell, muffler)) continue;
            var tile = Grid.GetTile(cell);
            if (tile is DyeBottleTile) AddTarget(cell, priority: 0);
            else if (!IsSpread(cell)) AddTarget(cell, priority: muffler.IsMufflerCell(cell) || Dye.TakesDyeBadly(tile) ? 2 : 1);
        }
    }

    /// <summary>
    /// Returns the cells to which a move would bring dye. One work cell means a bomb that goes off, two a bomb that is swapped, and
    /// more a match.
    /// </summary>
    IEnumerable<PointI> FindReachedCells(List<PointI> workCells, IEnumerable<PointI> targetCells)
    {
        var startsOnDye = workCells.Any(IsSpread);
        if (workCells.Count is not (1 or 2)) return startsOnDye ? targetCells : [];
        var (bomb, fireCell) = Grid.GetTile<BombTile>(workCells[0]) is { } first ? (first, workCells[^1]) : (Grid.GetTile<BombTile>(workCells[^1]), workCells[0]);
        if (bomb == null) return [];
        if (startsOnDye) return targetCells.Where(Grid.IsActive);
        return bomb.BombType switch
        {
            BombType.Horizontal => [.. BeyondDye(fireCell, PointI.Right), .. BeyondDye(fireCell, PointI.Left)],
            BombType.Vertical => [.. BeyondDye(fireCell, PointI.Bottom), .. BeyondDye(fireCell, PointI.Top)],
            _ => []
        };
    }

    /// <summary>Returns the cells that a rocket would dye after crossing a dyed one.</summary>
    IEnumerable<PointI> BeyondDye(PointI fireCell, PointI dir)
    {
        var isStained = false;
        for (var cell = fireCell + dir; Grid.IsActive(cell); cell += dir)
        {
            if (isStained) yield return cell;
            isStained |= IsSpread(cell);
        }
    }

    [Makes(ObjectiveType.Dye)]
    static DyeObjective Make() => new();

    [Handler] void Handler(Dye.Spread msg) => Recount();
}
