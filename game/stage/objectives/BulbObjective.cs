namespace Varnok;

/// <summary>A goal to light bulbs, whose targets are the unlit wires.</summary>
public class BulbObjective : Objective
{
    readonly HashSet<PointI> turnedOnBulbs = [];

    // The domain has a Wire object even on stages without wires, where injecting it would fail.
    [Injection] readonly StageDomain domain = null!;

    public override bool IsCompletedOnScene => GetSceneObjectiveCount(FindOptions.CurrentAreaOnly) == 0;

    Wire Wire => domain.Wire;

    public override int GetSceneObjectiveCount(FindOptions options) =>
        Grid.GetTiles<BulbTile>(recursive: true, options).Count(bulb => !turnedOnBulbs.Contains(bulb.Cell));

    public override float GetPieceProgress() => Wire.InitialCellCount > 0 ? 1 - (float)Wire.CurrentCellCount / Wire.InitialCellCount : 0;
    public override int GetPieceCount() => Wire.CurrentCellCount;

    protected override void FindScoreCells(List<PointI> workCells, List<PointI> targetCells, DestroyType dType, Dictionary<PointI, AutoPlay.Score> scores) =>
        CalculateScoreWithObjectiveTargets(targetCells, scores);

    protected override void FindTargets()
    {
        foreach (var cell in Wire.GetTurnedOffWiresList()) AddTarget(cell);
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        turnedOnBulbs.Clear();
    }

    [Makes(ObjectiveType.Bulb)]
    static BulbObjective Make() => new();

    /// <summary>Counts a lit bulb. Those beyond the goal are remembered too, as a scene ends only when all its bulbs are lit.</summary>
    [Handler]
    void Handler(BulbTile.TurnedOn msg)
    {
        if (turnedOnBulbs.Add(msg.Cell)) Count();
    }
}
