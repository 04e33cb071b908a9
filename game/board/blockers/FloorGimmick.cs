namespace Varnok;

/// <summary>A gimmick that lies under the pieces. A bomb reaches it in a cell unless the piece there takes the blow.</summary>
public abstract class FloorGimmick : Gimmick
{
    [Injection] protected StageData StageData = null!;
    [Injection] protected Grid Grid = null!;
    [Injection] protected Muffler Muffler = null!;

    /// <summary>The piece keeps a bomb from the floor, even the bomb that ends it. Ice and pins don't.</summary>
    protected virtual bool IsShielding(Tile tile) => tile is (OverlayTile or LevelTile or CoffeeTile) and not (PinTile or IceTile);

    /// <summary>A cell of the stage that no muffler covers.</summary>
    protected bool IsOpen(PointI cell) => !StageData.IsBlocked(cell) && !Muffler.IsMufflerCell(cell);

    /// <summary>The hit gets through by itself. Where a piece takes it, that piece's destruction decides.</summary>
    protected bool ReachesFloor(Bomb.DestroyCell hit)
    {
        if (!IsOpen(hit.Cell)) return false;
        if (hit.IsDestroyCompletely) return true;
        if (Grid.GetTile(hit.Cell) is { CurrentState: not Tile.State.Destroying } standing && !standing.IsInvincibleTile()) return false;
        if (hit.TargetTile is not { } target || !IsShielding(target)) return true;
        // A piece that this bomb broke at once is back in its pool, and has forgotten who did it.
        return target.IsInitialized && target.OrderEntity != hit.Bomb;
    }
}
