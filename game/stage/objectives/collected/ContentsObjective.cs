namespace Varnok;

/// <summary>Counts the small things that a piece of two by two cells holds. Each flies off from the place where it lay.</summary>
public abstract class ContentsObjective<T> : CollectableObjective where T : Tile
{
    static readonly PointI[] square = [new(0, 0), new(0, 1), new(1, 0), new(1, 1)];

    public override int GetSceneObjectiveCount(FindOptions options) =>
        Grid.GetTiles<T>(recursive: true, options).Sum(tile =>
            ((tile as ContainableOverlayTile)?.GetContainTile(recursive: true, seeThrough: true) ?? tile) is T holder ? GetRemaining(holder) : 0);

    /// <summary>Each cell of a move scores for the square of which it is the top left corner.</summary>
    protected override void FindScoreCells(List<PointI> workCells, List<PointI> targetCells, DestroyType dType, Dictionary<PointI, AutoPlay.Score> scores)
    {
        foreach (var cell in targetCells)
            foreach (var offset in square)
                ScoreHit(cell + offset, scores);
    }

    protected abstract int GetRemaining(T holder);

    /// <summary>Lets fly what the hit has taken out of the piece.</summary>
    protected abstract void CollectFrom(T holder, Tile.DestroyMessageBase hit);

    /// <summary>From the middle of the top left cell to a place that is given from the middle of the piece, in world units.</summary>
    protected static Vector3 OffsetOf(T holder, Vector2 place) => Coordinates.CellToWorld(holder.GetViewAdjustVector()) + new Vector3(place, 0);

    protected override bool OnSetup(ObjectiveInfo info)
    {
        AddCollectSound("ButtonboxCount");
        return base.OnSetup(info);
    }

    /// <summary>The empty piece itself never flies.</summary>
    protected override bool IsObjectiveTile(Tile tile) => false;
    protected override AutoPlay.Score GetScoreType(Tile tile) => ScoreOf<T>(tile);

    protected override void FindTargets()
    {
        foreach (var holder in EntitySystem.Enumerable<T>()) AddTargetCells(holder, GetRemaining(holder));
    }

    [Handler]
    void Handler(Tile.Destroyed msg)
    {
        if (msg is { Tile: T holder, StillAlive: true }) CollectFrom(holder, msg);
    }

    /// <summary>The last things don't wait for the piece to fade.</summary>
    [Handler]
    void Handler(Tile.DestroyBegined msg)
    {
        if (msg.Tile is T holder) CollectFrom(holder, msg);
    }
}
