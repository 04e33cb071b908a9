namespace Varnok;

/// <summary>A goal to collect pieces of one class, which fly to the panel when their last level is destroyed.</summary>
public abstract class FlyingPieceObjective<T> : CollectableObjective where T : Tile
{
    public override int GetSceneObjectiveCount(FindOptions options) => Grid.GetTileCount<T>(recursive: true, options);

    protected override bool OnSetup(ObjectiveInfo info)
    {
        AddCollectSound("FlowerPotCount");
        return base.OnSetup(info);
    }

    protected override bool IsObjectiveTile(Tile tile) => tile is T;
    protected override AutoPlay.Score GetScoreType(Tile tile) => ScoreOf<T>(tile);

    protected override void FindTargets()
    {
        foreach (var tile in EntitySystem.Enumerable<T>()) AddTarget(tile);
    }

    [Handler]
    void Handler(Tile.Destroyed msg)
    {
        if (msg.Tile is T && !msg.StillAlive) Collect(msg.DestroyCell, msg.OrderEntity);
    }
}
