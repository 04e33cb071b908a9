using System.Collections;

namespace Varnok;

/// <summary>An explosion that destroys nothing but places new pieces. It locks their cells at once, and a beam flies to each.</summary>
public abstract class SummoningBomb : Bomb
{
    /// <summary>The chosen cells and what will appear in each.</summary>
    protected List<SummonTarget> Targets { get; } = [];

    /// <summary>Lets the group choose its cells and locks them.</summary>
    protected void AddTargets(SummonGroup group)
    {
        foreach (var target in group.Select())
        {
            Lock(target.Cell);
            Targets.Add(target);
        }
    }

    protected override IEnumerator OnExecuting()
    {
        FXPlayer.PlayOneShot("FX/Template/Fx_magic_hat_active_01", Coordinates.CellToWorld(Cell), time: 1, angle: 0, scale: 1.3f, "2DRoot");
        TriggerBoomHaptic(0);
        yield return WaitFor.GameSeconds(0.25f);
        foreach (var target in Targets) StartErrand(AddSummon(target));
        yield return WaitForErrands();
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        Targets.Clear();
    }

    IEnumerator AddSummon(SummonTarget target)
    {
        yield return ShootLaser(target.Cell, GoldenBeam, baseTime: 0.25f, secondsPerUnit: 0.1f);
        FXPlayer.PlayOneShot("FX/Template/Fx_magichat_change_01", Coordinates.CellToWorld(target.Cell), time: 1, "2DRoot");
        if (target.Summon(this) is not { } tile) yield break;
        if (tile is BombTile)
        {
            SoundModule.PlaySound("BonusCreate");
            HapticModule.TriggerHaptic(HapticType.DeployBomb, 0);
            yield break;
        }
        var life = tile.LifeNumber;
        yield return WaitFor.GameSeconds(0.1f);
        if (tile.LifeNumber == life) tile.PlayTap();
    }
}
