namespace Varnok;

/// <summary>Puddings to eat. A tray counts for nothing itself, but it holds three.</summary>
public class PuddingObjective : DirectObjective<PuddingTile>
{
    protected override bool OnSetup(ObjectiveInfo info)
    {
        ObjectiveSpawnTile.UnionWith([SpawnTile.PuddingLv1, SpawnTile.PuddingLv2, SpawnTile.PuddingLv3]);
        return base.OnSetup(info);
    }

    protected override void FindTargets()
    {
        foreach (var tile in EntitySystem.Enumerable<Tile>())
            if (tile is PuddingTile || Shows<PuddingTile>(tile))
                AddTarget(tile);
    }

    [Makes(ObjectiveType.Pudding)]
    static PuddingObjective Make() => new();
}
