using System.Collections;

namespace Varnok;

/// <summary>An explosion that runs from a cell to the edge of the scene and destroys cell after cell.</summary>
/// <param name="startDelay">The seconds until it reaches the first cell.</param>
/// <param name="interval">The seconds that it needs for each cell.</param>
public abstract class SweepingBomb(float startDelay, float interval) : Bomb, IPoolableEntity<PointI, PointI, int>
{
    PointI origin, direction;
    int deployOrder;

    protected MovingTileLight? Light { get; private set; }

    /// <param name="deployOrder">The deploy order at which the launching explosion began, so that both spare the same bombs.</param>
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
        PlayFx(direction);
        // One clock measures the whole way. Single waits are rounded up to frames, so the effect would get ahead.
        var timeLeft = startDelay;
        for (; timeLeft > 0; timeLeft -= Time.Delta) yield return WaitFor.Update();
        Light = TileLight.Fly(Cell, direction);
        for (var target = Cell + direction; !IsStopped && Grid.IsInsideActiveArea(target); target += direction)
        {
            Lock(target);
            for (timeLeft += interval; timeLeft > 0; timeLeft -= Time.Delta) yield return WaitFor.Update();
            DestroyTile(target, Tile.DestroyAnimation.Fade, unlock: true);
            Cell = target;
            PullNearTile(origin, Cell, direction);
        }
    }

    protected abstract void PlayFx(PointI direction);

    protected override void OnCleanup()
    {
        base.OnCleanup();
        Light = null;
    }
}
