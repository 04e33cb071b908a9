/*
 * Consumes two swapped pieces and sends out one loaded butterfly: Setup stores the second cell and
 * bomb type, OnBeforeExecute registers both pieces but locks only Cell, and OnExecuting burns,
 * bursts and passes the stored type to Release.
 */
using System.Collections;

namespace Varnok;

/// <summary>The explosion of a butterfly bomb with a rocket or round bomb, which the butterfly carries to its target.</summary>
public class CombinedHomingBomb : ButterflyLauncher, IPoolableEntity<PointI, PointI, BombType>
{
    PointI other;
    BombType combinedBombType;

    public bool Setup(PointI cell, PointI otherCell, BombType bombType)
    {
        BeginSetup();
        other = otherCell;
        combinedBombType = bombType;
        return EndSetup(cell, "ButterflyFly");
    }

    protected override void OnBeforeExecute()
    {
        AddDestroyableUsedBomb(Cell);
        AddDestroyableUsedBomb(other);
        Lock(Cell);
    }

    protected override IEnumerator OnExecuting()
    {
        // Called before Swallow, which acts on the same cell. The result may be null; otherwise
        // the kept bomb is refreshed and put on its timer only after the cross has burst.
        var kept = KeepSpareRoundBomb(other);
        Swallow(other);
        DestroyTile(Cell, Tile.DestroyAnimation.Bomb, unlock: false);
        ShowCharge();
        yield return WaitFor.GameSeconds(BURN_TIME);

        yield return BurstCross(lightIntensity: 0.9f);
        if (kept != null)
        {
            kept.UpdateSprite();
            TriggerTimerBomb(kept, StageOptions.RoundButterflyComboWaitTime);
        }
        yield return Release(combinedBombType);
    }
}
