namespace Varnok;

/// <summary>A goal to remove whole mufflers.</summary>
public class MufflerObjective : Objective
{
    [Injection] readonly Muffler muffler = null!;

    public override bool HasTargetsUnderMuffler => true;

    /// <summary>Returns the progress by cells, not by mufflers.</summary>
    public override float GetPieceProgress() => muffler.InitialCellCount > 0 ? 1 - (float)muffler.CurrentCellCount / muffler.InitialCellCount : 0;

    public override int GetPieceCount() => muffler.CurrentCellCount;
    public override int GetSceneObjectiveCount(FindOptions options) => Grid.GetCells(options).Count(muffler.ExistMuffler);

    protected override void FindScoreCells(List<PointI> workCells, List<PointI> targetCells, DestroyType dType, Dictionary<PointI, AutoPlay.Score> scores) =>
        ScoreAll(muffler.GetHitCells(workCells, targetCells, dType), scores);

    /// <summary>Finds the targets: a random cell of each muffler to which no butterfly is flying.</summary>
    protected override void FindTargets()
    {
        foreach (var cells in muffler.GetMufflerSets())
            if (cells.Any(muffler.IsMufflerCell) && !cells.Any(cell => Grid.IsLocked<ButterflyBomb>(cell, ignore: null)))
                AddTarget(cells[EngineRandom.Range(0, cells.Count)]);
    }

    [Makes(ObjectiveType.Muffler)]
    static MufflerObjective Make() => new();

    [Handler] void Handler(Muffler.SetDestroyed msg) => Count();
}
