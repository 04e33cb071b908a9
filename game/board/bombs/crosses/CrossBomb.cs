/*
 * Clears the centre first and sends the rockets last, about 0.95 seconds after the start (0.3 +
 * 0.5 + 0.15). OnBeforeExecute locks the cell and its neighbours up front, and OnExecuting lets go
 * of side cells only just before the rockets start there. The rockets don't fly here:
 * spawnStraightMsg asks for them, and the coroutine ends without waiting.
 */
using System.Collections;

namespace Varnok;

/// <summary>The explosion of two rocket bombs: clears the cells around it, then its row and its column.</summary>
public class CrossBomb : Bomb, IPoolableEntity<PointI, PointI>
{
    readonly BombSpawner.SpawnStraight spawnStraightMsg = new();
    PointI other;

    public bool Setup(PointI cell, PointI otherCell)
    {
        BeginSetup();
        other = otherCell;
        return EndSetup(cell, "LineLineCombo");
    }

    protected override void OnBeforeExecute()
    {
        AddDestroyableUsedBomb(Cell);
        AddDestroyableUsedBomb(other);
        Lock(Cell);
        foreach (var offset in RoundBomb.Neighbours) Lock(Cell + offset);
    }

    protected override IEnumerator OnExecuting()
    {
        Swallow(other);
        yield return WaitFor.GameSeconds(0.3f);

        DestroyTile(Cell, Tile.DestroyAnimation.Bomb, unlock: false);
        FXPlayer.PlayOneShot(LineBomb.CHARGE_FX, Coordinates.CellToWorld(Cell), time: 1, angle: 0, "2DRoot");
        FXPlayer.PlayOneShot(LineBomb.CHARGE_FX, Coordinates.CellToWorld(Cell), time: 1, angle: 90, "2DRoot");
        yield return WaitFor.GameSeconds(0.5f);

        // The other cell is left out because Swallow has already dealt with it. The locks stay on
        // until the rockets are due.
        foreach (var offset in RoundBomb.Neighbours)
            if (Cell + offset != other)
                DestroyTile(Cell + offset, Tile.DestroyAnimation.Fade, unlock: false);
        yield return WaitFor.GameSeconds(0.15f);

        PlayBoomSound(1, 0);
        TriggerBoomHaptic(0);
        // Unlocking comes before the dispatches below, which start one rocket in each side cell,
        // heading away from the centre.
        foreach (var dir in Coordinates.Sides)
            if (Cell + dir != other)
                Unlock(Cell + dir, silently: true);
        foreach (var dir in Coordinates.Sides) spawnStraightMsg.Dispatch(this, Cell + dir, dir, DeployOrderAtStart);
    }
}
