namespace Varnok;

/// <summary>What a magician's hat lets out when it goes: the groups that the stage gave it.</summary>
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
