using System.Collections;

namespace Varnok;

/// <summary>One cut of the scissors, from outside the scene to its far edge. Nothing stops it.</summary>
public class ScissorsStraightBomb : Bomb, IPoolableEntity<PointI, PointI, int>
{
    const float START_DELAY = 0.16f;
    const float INTERVAL = 0.075f;

    PointI origin, direction;
    int deployOrder;

    /// <summary>The travelling scissors; the effect is made around the middle of their way.</summary>
    public string FxName { get; set; } = "";
    public PointI FxOrigin { get; set; }

    /// <param name="deployOrder">Of the scissors: both cuts set off the same bombs.</param>
    public bool Setup(PointI cell, PointI dir, int deployOrder)
    {
        BeginSetup();
        origin = cell;
        direction = dir;
        this.deployOrder = deployOrder;
        return EndSetup(cell, sound: null);
    }

    protected override void OnBeforeExecute() => DeployOrderAtStart = deployOrder;

    protected override IEnumerator OnExecuting()
    {
        FXPlayer.PlayOneShot(FxName, Coordinates.CellToWorld(FxOrigin), time: 2, "2DRoot");
        // One clock for the whole way: single waits, each rounded up to frames, would let the effect run ahead.
        var timeLeft = START_DELAY;
        for (; timeLeft > 0; timeLeft -= Time.Delta) yield return WaitFor.Update();
        TileLight.Fly(Cell, direction);
        for (var target = Cell + direction; Grid.IsInsideActiveArea(target); target += direction)
        {
            Lock(target);
            for (timeLeft += INTERVAL; timeLeft > 0; timeLeft -= Time.Delta) yield return WaitFor.Update();
            DestroyTile(target, Tile.DestroyAnimation.Fade, unlock: true);
            Cell = target;
            PullNearTile(origin, Cell, direction);
        }
    }
}
