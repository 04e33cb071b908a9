using System.Collections;

namespace Varnok;

/// <summary>One cut of the scissors, from one edge of the scene to the other. No piece stops it.</summary>
public class ScissorsStraightBomb : Bomb, IPoolableEntity<PointI, PointI, int>
{
    const float START_DELAY = 0.16f;
    const float INTERVAL = 0.075f;

    PointI origin, direction;
    int deployOrder;

    /// <summary>The effect of the moving scissors, which is placed at the middle of their way.</summary>
    public string FxName { get; set; } = "";
    public PointI FxOrigin { get; set; }

    /// <param name="deployOrder">The deploy order at which the scissors began, so that both cuts spare the same bombs.</param>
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
        // One clock measures the whole way. Single waits are rounded up to frames, so the effect would get ahead.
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
