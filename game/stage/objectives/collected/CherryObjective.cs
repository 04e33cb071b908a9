namespace Varnok;

/// <summary>A goal to find cherries in cotton. Butterflies know where they are, but moves get no score, as nobody sees them.</summary>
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
