/*
 * Locks the active cells, then clears them from the centre outwards as a growing radius passes
 * them. OnBeforeExecute copies the cells to targets; each frame, ThrowWithin throws the pieces
 * inside the radius and removes their cells from the list, so they aren't handled again. At 15
 * cells per second the wave lasts about one second, and cells still in the list after it are faded
 * out instead.
 */
using System.Collections;

namespace Varnok;

/// <summary>The explosion of two cubes: a wave runs over the whole board and throws everything off it.</summary>
public class NewClearBomb : Bomb, IPoolableEntity<PointI, PointI>
{
    const float CHARGE_TIME = 2;

    /// <summary>In cells: how far the wave runs per second, where it ends, and how far it throws the pieces.</summary>
    const float WAVE_SPEED = 15, WAVE_END = 15, THROW_DISTANCE = 20;

    readonly List<PointI> targets = [];
    PointI other;

    public bool Setup(PointI cell, PointI otherCell)
    {
        BeginSetup();
        other = otherCell;
        return EndSetup(cell, "CubeCubeCombo");
    }

    protected override void OnBeforeExecute()
    {
        AddDestroyableUsedBomb(Cell);
        AddDestroyableUsedBomb(other);
        targets.CopyFrom(Grid.ActiveCells);
        foreach (var cell in targets) Lock(cell);
    }

    protected override IEnumerator OnExecuting()
    {
        DestroyTile(Cell, Tile.DestroyAnimation.Fade, unlock: false);
        Swallow(other);
        PlayBoomSound(1, 0);
        TriggerBoomHaptic(0);
        FXPlayer.PlayOneShot("FX/Template/Fx_cube_cube_ready", Coordinates.CellToWorld(Cell), CHARGE_TIME + 0.5f, "2DRoot");
        yield return WaitFor.GameSeconds(CHARGE_TIME);

        FXPlayer.PlayOneShot("FX/Template/Fx_cube_cube_active", Coordinates.CellToWorld(Cell), time: 3, "2DRoot");
        NotifyBursted();
        // The first pass has radius 0 and throws nothing, since even the centre, at distance 0, is
        // not below it.
        for (var radius = 0f; radius < WAVE_END; radius += Time.Delta * WAVE_SPEED)
        {
            ThrowWithin(radius);
            yield return WaitFor.Update();
        }
        foreach (var cell in targets) DestroyTile(cell, Tile.DestroyAnimation.Fade, unlock: false);
        yield return WaitFor.Update();
    }

    void ThrowWithin(float radius)
    {
        // Runs backwards because RemoveAt shifts the entries behind the removed one.
        for (var i = targets.Count - 1; i >= 0; i--)
        {
            var cell = targets[i];
            var distance = cell.Distance(Cell);
            if (distance >= radius) continue;
            targets.RemoveAt(i);
            // The centre has no direction, so it gets zero, which avoids dividing by zero. A cell
            // 3 to the right gives (3, 0) / 3 * 20 = (20, 0), so its piece flies to 20 cells right
            // of the centre, not of its own place.
            var way = distance > 0 ? (cell - Cell).ToVector2() / distance * THROW_DISTANCE : Vector2.Zero;
            var to = Cell + Coordinates.RoundToCell(way);
            DestroyTile(cell, Tile.DestroyAnimation.FlyAway, to, unlock: false, forceTriggerBomb: false, compeletely: false);
        }
    }
}
