namespace Varnok;

/// <summary>A rocket that flies along a row or column. The first pudding stops it.</summary>
public class StraightBomb() : SweepingBomb(START_DELAY, INTERVAL)
{
    const float START_DELAY = 0.08f;
    const float INTERVAL = 0.036f;
    const string MISSILE_FX = "FX/Template/Fx_missile_left_01";

    FXPlayer? fx;

    protected override void PlayFx(PointI direction)
    {
        // The effect is drawn flying to the right.
        var angle = direction == PointI.Right ? 0 : direction == PointI.Top ? 90 : direction == PointI.Bottom ? -90 : 180;
        fx = FXPlayer.PlayOneShot(MISSILE_FX, Coordinates.CellToWorld(Cell), time: 2, angle, scale: 2, "2DRoot");
        // The effect may end before the flight does, when the game runs slowly.
        fx?.SetActionOnCleanup(() => fx = null);
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        // The effect may outlast this flight and end in another one of the same object.
        fx?.SetActionOnCleanup(null);
        fx = null;
    }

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
        Light?.Cleanup();
        Stop();
    }
}
