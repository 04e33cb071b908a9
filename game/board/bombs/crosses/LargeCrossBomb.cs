/*
 * Fires the three rows first and the three columns half a second later (0.08 + 0.42), and clears
 * the block around the centre in between. OnBeforeExecute locks just the two bombs; OnExecuting
 * widens the locks to the block shortly before the first Launch. A round bomb returned by
 * KeepSpareRoundBomb gets its own timer once the columns are off. Both volleys go out through the
 * one spawnStraightMsg, sent again for each rocket.
 */
using System.Collections;

namespace Varnok;

/// <summary>The explosion of a round bomb with a rocket bomb: clears the cells around it, three rows and three columns.</summary>
public class LargeCrossBomb : Bomb, IPoolableEntity<PointI, PointI>
{
    readonly BombSpawner.SpawnStraight spawnStraightMsg = new();
    PointI other;

    public bool Setup(PointI cell, PointI otherCell)
    {
        BeginSetup();
        other = otherCell;
        return EndSetup(cell, "LineBombCombo");
    }

    protected override void OnBeforeExecute()
    {
        AddDestroyableUsedBomb(Cell);
        AddDestroyableUsedBomb(other);
        Lock(Cell);
        Lock(other);
    }

    protected override IEnumerator OnExecuting()
    {
        // Null when there is no bomb to keep, hence the null checks further down.
        var kept = KeepSpareRoundBomb(other);
        Swallow(other, compeletely: true);
        yield return WaitFor.GameSeconds(0.3f);

        DestroyTile(Cell, Tile.DestroyAnimation.Bomb, unlock: false);
        FXPlayer.PlayOneShot(LineBomb.CHARGE_FX, Coordinates.CellToWorld(Cell), time: 1, angle: 0, scale: 1.6f, "2DRoot");
        foreach (var cell in Block()) Lock(cell);
        yield return WaitFor.GameSeconds(0.2f);

        PlayBoomSound(1, 0);
        Launch(PointI.Left, across: PointI.Bottom);
        yield return WaitFor.GameSeconds(0.08f);

        kept?.UpdateSprite();
        kept?.CheckFx();
        // The centre is skipped because it was already hit above. Block runs afresh for each loop
        // and gives the same nine cells that were locked.
        foreach (var cell in Block())
            if (cell != Cell)
                DestroyTile(cell, Tile.DestroyAnimation.Fade, unlock: false);
        FXPlayer.PlayOneShot(LineBomb.CHARGE_FX, Coordinates.CellToWorld(Cell), time: 1, angle: 90, scale: 1.6f, "2DRoot");
        yield return WaitFor.GameSeconds(0.42f);

        Launch(PointI.Top, across: PointI.Right);
        if (kept != null) TriggerTimerBomb(kept, StageOptions.RoundRocketComboWaitTime);
        yield return WaitFor.GameSeconds(0.5f);
    }

    IEnumerable<PointI> Block()
    {
        for (var x = -1; x <= 1; x++)
            for (var y = -1; y <= 1; y++)
                yield return Cell + new PointI(x, y);
    }

    /// <summary>Starts six rockets: on three neighbouring rows or columns, each both ways.</summary>
    void Launch(PointI dir, PointI across)
    {
        TriggerBoomHaptic(0);
        for (var lane = -1; lane <= 1; lane++)
        {
            // With dir Left and across Bottom, lane -1 is the row above the centre, 0 its own row
            // and 1 the row below. The two rockets of a lane start on either side of the centre
            // line and fly apart.
            spawnStraightMsg.Dispatch(this, Cell + across * lane + dir, dir, DeployOrderAtStart);
            spawnStraightMsg.Dispatch(this, Cell + across * lane - dir, -dir, DeployOrderAtStart);
        }
    }
}
