using System.Collections;

namespace Varnok;

/// <summary>The explosion of a butterfly bomb: clears the four cells beside it and releases one butterfly.</summary>
public class HomingBomb : ButterflyLauncher, IPoolableEntity<PointI>
{
    /// <summary>Whether the butterfly has left. From then on it counts itself.</summary>
    public bool HasReleased { get; private set; }

    public bool Setup(PointI cell)
    {
        BeginSetup();
        HasReleased = false;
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
        HasReleased = true;
        yield return Release(BombType.None);
    }
}
