namespace Varnok;

/// <summary>A goal that counts pieces of one class when they are destroyed; hits that only take a level don't count.</summary>
public abstract class DirectObjective<T> : Objective where T : Tile
{
    public override int GetSceneObjectiveCount(FindOptions options) => Grid.GetTileCount<T>(true, options);

    protected override AutoPlay.Score GetScoreType(Tile tile) => ScoreOf<T>(tile);

    protected override void FindTargets()
    {
        foreach (var tile in EntitySystem.Enumerable<T>()) AddTarget(tile);
    }

    [Handler]
    void Handler(Tile.Destroyed msg)
    {
        if (msg.Tile is T && !msg.StillAlive) Count();
    }
}
