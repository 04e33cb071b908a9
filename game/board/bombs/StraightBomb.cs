using System.Collections;

namespace Varnok;

/// <summary>Flies along a row or column to the edge of the scene and destroys cell after cell.</summary>
public class StraightBomb : Bomb, IPoolableEntity<PointI, PointI, int>
{
    const float START_DELAY = 0.08f;
    const float INTERVAL = 0.036f;
    const string MISSILE_FX = "FX/Template/Fx_missile_left_01";

    PointI origin, direction;
    int deployOrder;
    FXPlayer? fx;
    MovingTileLight? light;

    /// <param name="deployOrder">Of the bomb that launches it: both set off the same bombs.</param>
    public bool Setup(PointI cell, PointI dir, int deployOrder)
    {
        BeginSetup();
        (origin, direction, this.deployOrder) = (cell, dir, deployOrder);
        return EndSetup(cell, null);
    }

    protected override void OnBeforeExecute() => DeployOrderAtStart = deployOrder;

    protected override IEnumerator OnExecuting()
    {
        fx = FXPlayer.PlayOneShot(MISSILE_FX, Coordinates.CellToWorld(Cell), 2, GetFXAngle(), 2, "2DRoot");
        // On a slow machine the flight can outlast it.
        fx?.SetActionOnCleanup(() => fx = null);
        yield return WaitFor.GameSeconds(START_DELAY);
        light = TileLight.Fly(Cell, direction);
        for (var target = Cell + direction; Grid.IsInsideActiveArea(target); target += direction)
        {
            Lock(target);
            yield return WaitFor.GameSeconds(INTERVAL);
            DestroyTile(target, Tile.DestroyAnimation.Fade, unlock: true);
            Cell = target;
            PullNearTile(origin, Cell, direction);
        }
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        fx = null;
        light = null;
    }

    /// <summary>The effect flies to the right by itself.</summary>
    float GetFXAngle() => direction == PointI.Right ? 0 : direction == PointI.Top ? 90 : direction == PointI.Bottom ? -90 : 180;

    protected override void Handler(Tile.Destroyed msg)
    {
        base.Handler(msg);
        CheckStop(msg);
    }

    [Handler] void Handler(Tile.DestroyBegined msg) => CheckStop(msg);

    void CheckStop(Tile.DestroyMessageBase msg)
    {
        if (msg.OrderEntity != this || !msg.Tile.IsStoppingFlights) return;
        fx?.Cleanup();
        fx = null;
        light?.Cleanup();
        Stop();
    }
}
