/*
 * Destroys the piece in a single cell: the cell is locked before execution, and after the wait the
 * flash, crack, effect, sound and haptic all start in the same update.
 */
using System.Collections;

namespace Varnok;

/// <summary>The explosion of the eraser, which hits the piece in one cell.</summary>
public class EraserBomb : Bomb, IPoolableEntity<PointI>
{
    public bool Setup(PointI cell)
    {
        BeginSetup();
        return EndSetup(cell, "EraserHit");
    }

    /// <summary>
    /// Gravity lets no piece fall into a locked cell, so the lock must come before the wait.
    /// </summary>
    protected override void OnBeforeExecute() => Lock(Cell);

    protected override IEnumerator OnExecuting()
    {
        yield return Wait(Cell);
        TileLight.Flash(Cell, Color.White, minRange: 2, maxRange: 4, lifeTime: 0.5f, delay: 0, intensity: 0.9f);
        DestroyTile(Cell, Tile.DestroyAnimation.Crack, unlock: true);
        FXPlayer.PlayOneShot("FX/Template/Fx_hammer_hit", Coordinates.CellToWorld(Cell), time: 1, angle: 0, scale: 1.2f, "2DRoot");
        NotifyBursted();
        PlayBoomSound(volume: 1, delay: 0);
        TriggerBoomHaptic(delay: 0);
        yield return WaitFor.Update();
    }
}
