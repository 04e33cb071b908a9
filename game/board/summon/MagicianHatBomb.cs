namespace Varnok;

/// <summary>Places the pieces that come out of a magician's hat when it is destroyed, from the groups that the stage file lists.</summary>
public class MagicianHatBomb : SummoningBomb, IPoolableEntity<PointI, MagicianHatInfo>
{
    MagicianHatInfo info = null!;

    public bool Setup(PointI cell, MagicianHatInfo info)
    {
        BeginSetup();
        this.info = info;
        return EndSetup(cell, sound: null);
    }

    protected override void OnBeforeExecute()
    {
        foreach (var group in info.SummonGroups) AddTargets(group);
        Lock(Cell);
    }
}
