/*
 * Makes the goal for gemstones and, at setup, adds their three levels to the objective's spawn set
 * before the base setup runs.
 */
namespace Varnok;

public class GemstoneObjective : FlyingPieceObjective<GemstoneTile>
{
    protected override bool OnSetup(ObjectiveInfo info)
    {
        ObjectiveSpawnTile.UnionWith([SpawnTile.GemstoneLv1, SpawnTile.GemstoneLv2, SpawnTile.GemstoneLv3]);
        return base.OnSetup(info);
    }

    [Makes(ObjectiveType.Gemstone)]
    static GemstoneObjective Make() => new();
}
