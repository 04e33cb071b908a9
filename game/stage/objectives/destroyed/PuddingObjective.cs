namespace Varnok;

/// <summary>A goal to eat puddings. A tray doesn't count itself, but contains three of them.</summary>
public class PuddingObjective : DirectObjective<PuddingTile>
{
    /// <summary>
    /// With three puddings to a tray, a board of two loose puddings and one tray gives 2 + 3 * 1 =
    /// 5.
    /// </summary>
    public override int GetSceneObjectiveCount(FindOptions options) =>
        base.GetSceneObjectiveCount(options) + PuddingBundleTile.PUDDING_COUNT * Grid.GetTileCount<PuddingBundleTile>(recursive: true, options);

    protected override bool OnSetup(ObjectiveInfo info)
    {
        ObjectiveSpawnTile.UnionWith([SpawnTile.PuddingLv1, SpawnTile.PuddingLv2, SpawnTile.PuddingLv3]);
        return base.OnSetup(info);
    }

    protected override AutoPlay.Score GetScoreType(Tile tile) => tile is PuddingBundleTile ? AutoPlay.Score.Objective : base.GetScoreType(tile);

    protected override void FindTargets()
    {
        // Goes through all tiles, not just puddings, so that a piece of another class that shows a
        // pudding becomes a target too.
        foreach (var tile in EntitySystem.Enumerable<Tile>())
            if (tile is PuddingTile || Shows<PuddingTile>(tile))
                AddTarget(tile);
        // Trays are targets although destroying one doesn't raise the count, as the puddings they
        // contain are part of the goal.
        foreach (var tray in EntitySystem.Enumerable<PuddingBundleTile>()) AddTargetCells(tray, tray.Level, priority: 1);
    }

    [Makes(ObjectiveType.Pudding)]
    static PuddingObjective Make() => new();
}
