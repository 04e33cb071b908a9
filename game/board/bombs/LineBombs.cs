/*
 * Plays a rocket explosion and launches its two flights. Setup ties the pooled object to a cell,
 * OnBeforeExecute registers and locks that cell, and OnExecuting waits for it, burns and
 * dispatches two opposite rockets. The subclasses differ only in the direction that they pass.
 */
using System.Collections;

namespace Varnok;

/// <summary>The explosion of a rocket bomb, which sends a rocket both ways along its row or column.</summary>
public abstract class LineBomb(PointI firstDir) : Bomb, IPoolableEntity<PointI>
{
    public const string CHARGE_FX = "FX/Template/Fx_missile_charge_01";

    const float BURN_TIME = 0.5f;
    const float AFTER_TIME = 0.5f;

    readonly BombSpawner.SpawnStraight spawnStraightMsg = new();

    public bool Setup(PointI cell)
    {
        BeginSetup();
        return EndSetup(cell, "RocketExplosion");
    }

    protected override void OnBeforeExecute()
    {
        AddDestroyableUsedBomb(Cell);
        Lock(Cell);
    }

    protected override IEnumerator OnExecuting()
    {
        yield return Wait(Cell);
        // The bomb may be gone after the wait; then the charge and its half second are skipped and
        // the rockets start at once.
        if (Grid.GetTile<BombTile>(Cell) != null)
        {
            DestroyTile(Cell, Tile.DestroyAnimation.Bomb, unlock: false);
            // Top has x = 0, which turns the effect by 90 degrees; Left keeps it at 0.
            FXPlayer.PlayOneShot(CHARGE_FX, Coordinates.CellToWorld(Cell), 1, firstDir.x == 0 ? 90 : 0, "2DRoot");
            yield return WaitFor.GameSeconds(BURN_TIME);
        }
        else DestroyTile(Cell, Tile.DestroyAnimation.Fade, unlock: false);

        NotifyBursted();
        PlayBoomSound(1, 0);
        TriggerBoomHaptic(0);
        spawnStraightMsg.Dispatch(this, Cell, firstDir, DeployOrderAtStart);
        spawnStraightMsg.Dispatch(this, Cell, -firstDir, DeployOrderAtStart);
        PullNearTile(Cell, Cell, firstDir);
        yield return WaitFor.GameSeconds(AFTER_TIME);
    }
}

public class HorizontalBomb() : LineBomb(PointI.Left);

public class VerticalBomb() : LineBomb(PointI.Top);
