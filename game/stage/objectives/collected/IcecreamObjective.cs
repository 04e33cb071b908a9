namespace Varnok;

/// <summary>A goal to lead ice creams to their vents. It also decides when a generator may make another one.</summary>
public class IcecreamObjective : FlyingPieceObjective<IcecreamTile>
{
    readonly HashSet<PointI> pathTiles = [];

    [Injection] readonly Gravity gravity = null!;
    float nextSpawnableTime;

    /// <summary>The priorities of targets, highest first.</summary>
    enum Obstacle { Overlay, OnTheWay, BehindPortal, WireOfIron }

    /// <summary>Whether a new ice cream may come: only as many as are still needed, and as the stage allows on the board at once.</summary>
    public bool IsSpawnableIcecream()
    {
        if (!TimeEx.HasCome(nextSpawnableTime)) return false;
        var onBoard = CalcSpawnedIcecreamCount();
        return onBoard < StageData.IcecreamSpawnMax && onBoard + CollectedAndWaitingCount < ObjectiveCount;
    }

    public void ApplySpawnCoolTime(float coolTime) => nextSpawnableTime = Math.Max(nextSpawnableTime, Time.Now + coolTime);

    public int CalcSpawnedIcecreamCount()
    {
        var count = 0;
        foreach (var tile in EntitySystem.Enumerable<IcecreamTile>())
            if (Grid.IsInsideActiveArea(tile.Cell) && !StageData.IsBlocked(tile.Cell))
                count++;
        return count;
    }

    public override int GetSceneObjectiveCount(FindOptions options) => IsLastScene ? RemainCount : base.GetSceneObjectiveCount(options);

    protected override void FindScoreCells(List<PointI> workCells, List<PointI> targetCells, DestroyType dType, Dictionary<PointI, AutoPlay.Score> scores) =>
        CalculateScoreWithObjectiveTargets(targetCells, scores);

    protected override bool OnSetup(ObjectiveInfo info)
    {
        nextSpawnableTime = Time.Now;
        return base.OnSetup(info);
    }

    protected override void FindTargets()
    {
        foreach (var overlay in EntitySystem.Enumerable<OverlayTile>())
            if (Shows<IcecreamTile>(overlay))
                AddTarget(overlay, (int)Obstacle.Overlay);
        foreach (var tile in EntitySystem.Enumerable<IcecreamTile>())
            if (tile.IsKindOfIdleState())
                AddWayDown(tile.Cell);
    }

    /// <summary>Adds the pieces between an ice cream and the edge as targets, up to the first one that can't fall.</summary>
    void AddWayDown(PointI cell)
    {
        var obstacle = Obstacle.OnTheWay;
        // The path ends when it comes back to a cell, as gravity and portals may lead in a circle.
        for (pathTiles.Clear(); pathTiles.Add(cell);)
        {
            var next = cell + gravity.GetGravityDir(cell);
            if (StageData.IsBlocked(next) && FindPortalExit(cell) is { } exit)
            {
                next = exit;
                obstacle = Obstacle.BehindPortal;
            }
            if (!Grid.IsInsideActiveArea(next) || pathTiles.Contains(next) || Grid.GetTile(next, allowNotActive: true) is not { } tile) return;
            if (tile is IronTile { IsPanelOn: false } iron)
            {
                foreach (var wire in iron.GetAllTurnedOffWirePathCell().Except(pathTiles)) AddTarget(wire, (int)Obstacle.WireOfIron);
                return;
            }
            cell = next;
            if (!Grid.IsActive(cell) || Grid.IsLocked(cell) || tile is IcecreamTile) continue;
            AddTarget(cell, (int)obstacle);
            if (!tile.IsDroppable()) return;
        }
    }

    PointI? FindPortalExit(PointI entry) => StageData.Portals.Find(portal => portal.In == entry)?.Out;

    [Makes(ObjectiveType.Icecream)]
    static IcecreamObjective Make() => new();

    [Handler]
    void Handler(Generator.Spawned msg)
    {
        if (msg is { Generator: IcecreamGenerator, Tile: IcecreamTile }) ApplySpawnCoolTime(GeneratorOptions.IcecreamGlobalSpawnCoolTime);
    }

    [Handler]
    void Handler(Tile.Exiled msg)
    {
        if (msg.Tile is not IcecreamTile) return;
        Collect(msg.ExiledCell, msg.Tile);
        ApplySpawnCoolTime(GeneratorOptions.IcecreamGlobalVentCoolTime);
    }
}
