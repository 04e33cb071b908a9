/*
 * Locks the balloon's cell and its neighbours first, then runs as a coroutine that destroys the
 * middle and, 0.3 game seconds later, the cross around it.
 */
using System.Collections;

namespace Varnok;

/// <summary>The explosion of a bomb balloon, which hits its own cell and the four beside it.</summary>
public class BalloonBomb : Bomb, IPoolableEntity<PointI>
{
    public bool Setup(PointI cell)
    {
        BeginSetup();
        return EndSetup(cell, sound: null);
    }

    protected override void OnBeforeExecute()
    {
        Lock(Cell);
        LockSequenceCells(CrossSequence, lockSequenceLength: 1);
    }

    protected override IEnumerator OnExecuting()
    {
        yield return Wait(Cell);
        // The cell stays locked here, as the explosion is still going on.
        DestroyTile(Cell, Tile.DestroyAnimation.Bomb, unlock: false);
        HoldFireCross("FX/Template/Fx_bomb_balloon_active");
        yield return WaitFor.GameSeconds(0.1f);
        TriggerBoomHaptic(0);
        yield return WaitFor.GameSeconds(0.2f);
        // Both lengths are 1 to match the lock length in OnBeforeExecute; a longer reach would hit
        // cells that were not locked there.
        yield return DestroyTileSequential(
            CrossSequence, destroySequenceLength: 1, effectSequenceLength: 1, Tile.DestroyAnimation.Fade, RoundBomb.WAVE_INTERVAL, lockDestroyedCell: false);
        yield return WaitFor.GameSeconds(0.5f);
    }
}
