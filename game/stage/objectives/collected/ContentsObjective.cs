namespace Varnok;

/// <summary>A goal to collect the things inside pieces of two by two cells. Each flies off from its own place.</summary>
public abstract class ContentsObjective<T> : CollectableObjective where T : Tile
{
    static readonly PointI[] square = [new(0, 0), new(0, 1), new(1, 0), new(1, 1)];

    public override int GetSceneObjectiveCount(FindOptions options) =>
        Grid.GetTiles<T>(recursive: true, options).Sum(tile =>
            ((tile as ContainableOverlayTile)?.GetContainTile(recursive: true, seeThrough: true) ?? tile) is T holder ? GetRemaining(holder) : 0);

    /// <summary>Scores each cell that a move hits, together with the three cells right of it, below it and between these.</summary>
    protected override void FindScoreCells(List<PointI> workCells, List<PointI> targetCells, DestroyType dType, Dictionary<PointI, AutoPlay.Score> scores)
    {
        foreach (var cell in targetCells)
            foreach (var offset in square)
                ScoreHit(cell + offset, scores);
    }

    protected abstract int GetRemaining(T holder);

    /// <summary>Lets the things fly to the panel that a hit has taken out of the piece.</summary>
    protected abstract void CollectFrom(T holder, Tile.DestroyMessageBase hit);

    /// <summary>Converts a position within a piece to a distance from its top left cell, in world units.</summary>
    protected static Vector3 OffsetOf(T holder, Vector2 place) => Coordinates.CellToWorld(holder.GetViewAdjustVector()) + new Vector3(place, 0);

    protected override bool OnSetup(ObjectiveInfo info)
    {
        AddCollectSound("ButtonboxCount");
        return base.OnSetup(info);
    }

    /// <summary>The piece itself is never collected, only what is inside.</summary>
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

    /// <summary>Collects the last things at once, before the empty piece has faded.</summary>
    [Handler]
    void Handler(Tile.DestroyBegined msg)
    {
        if (msg.Tile is T holder) CollectFrom(holder, msg);
    }
}
