namespace Varnok;

/// <summary>Cherries to find in cotton. Butterflies know where they are; no move is scored for them, since nobody sees them.</summary>
public class CherryObjective : FlyingPieceObjective<CherryTile>
{
    protected override void FindTargets()
    {
        foreach (var cotton in EntitySystem.Enumerable<CottonTile>())
            if (cotton.GetContainTile(recursive: true, seeThrough: true) is CherryTile)
                AddTarget(cotton);
    }

    [Makes(ObjectiveType.Cherry)]
    static CherryObjective Make() => new();
}
