using System.Collections;

namespace Varnok;

/// <summary>The bomb that a square leaves: clears the cells beside it and lets one butterfly go.</summary>
public class HomingBomb : ButterflyLauncher, IPoolableEntity<PointI>
{
    public bool Setup(PointI cell)
    {
        BeginSetup();
        return EndSetup(cell, "ButterflyFly");
    }

    protected override void OnBeforeExecute()
    {
        AddDestroyableUsedBomb(Cell);
        Lock(Cell);
    }

    protected override IEnumerator OnExecuting()
    {
        yield return Wait(Cell);
        if (Grid.GetTile(Cell) is BombTile)
        {
            DestroyTile(Cell, Tile.DestroyAnimation.Bomb, unlock: false);
            ShowCharge();
            yield return WaitFor.GameSeconds(BURN_TIME);
        }
        else DestroyTile(Cell, Tile.DestroyAnimation.Fade, unlock: false);

        yield return BurstCross(lightIntensity: 1.9f);
        yield return Release(BombType.None);
    }
}
