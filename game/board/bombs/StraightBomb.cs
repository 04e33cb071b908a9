using System.Collections;

namespace Varnok;

/// <summary>A rocket that flies along a row or column to the edge of the scene and destroys cell after cell.</summary>
public class StraightBomb : Bomb, IPoolableEntity<PointI, PointI, int>
{
    const float START_DELAY = 0.08f;
    const float INTERVAL = 0.036f;
    const string MISSILE_FX = "FX/Template/Fx_missile_left_01";

    PointI origin, direction;
    int deployOrder;
    FXPlayer? fx;
    MovingTileLight? light;

    /// <param name="deployOrder">The deploy order at which the launching explosion began, so that both spare the same bombs.</param>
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
        // The effect may end before the flight does, when the game runs slowly.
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

    /// <summary>Returns the angle for the effect, which is drawn flying to the right.</summary>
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
