using System.Collections;

namespace Varnok;

/// <summary>The explosion of an iron: it slides to the edge of the scene and destroys everything on its way, at any level.</summary>
public class IronBomb : Bomb, IPoolableEntity<PointI, PointI>
{
    const float TREMBLE_TIME = 0.3f, STEP_TIME = 0.1f;

    static readonly Vector3[] tremble = [new(0, 0, 0), new(0.05f, 0, 0), new(-0.05f, 0.05f, 0), new(0.05f, -0.05f, 0), new(-0.05f, 0, 0), new(0, 0, 0)];

    PointI direction;

    public bool Setup(PointI cell, PointI direction)
    {
        BeginSetup();
        this.direction = direction;
        return EndSetup(cell, sound: null);
    }

    protected override void OnBeforeExecute() { }

    protected override IEnumerator OnExecuting()
    {
        var iron = HoldEffect("Stage/FX_Iron", Cell);
        foreach (var (name, shown) in IronTile.Arrows) ShowPart(iron, name, shown == direction);
        for (var time = TimeTracker.Create(TREMBLE_TIME, ClockType.EngineFrameTime); !time.IsIntervalOver;)
        {
            iron.SetPosition(Coordinates.CellToWorld(Cell) + Trembling.At(tremble, time.IntervalRate01));
            yield return WaitFor.Update();
        }

        for (var target = Cell; Grid.IsInsideActiveArea(target); target += direction)
        {
            Lock(target);
            yield return Slide(iron, Coordinates.CellToWorld(Cell), Coordinates.CellToWorld(target), STEP_TIME);
            DestroyTileCompeletely(target, Tile.DestroyAnimation.Fade, unlock: true);
            Cell = target;
            // An iron without a direction would stay in its own cell for ever.
            if (direction == PointI.Zero) break;
        }
        ReleaseEffect(iron);
    }
}
