namespace Varnok;

/// <summary>Something that lies under the pieces, such as wires or dye. A bomb reaches it unless the piece above takes the hit.</summary>
public abstract class FloorGimmick : Gimmick
{
    [Injection] protected StageData StageData = null!;
    [Injection] protected Grid Grid = null!;
    [Injection] protected Muffler Muffler = null!;

    /// <summary>Whether the piece protects the floor from an explosion, even from the one that destroys it. Ice and pins don't.</summary>
    protected virtual bool IsShielding(Tile tile) => tile is (OverlayTile or LevelTile or CoffeeTile) and not (PinTile or IceTile);

    /// <summary>Whether the cell belongs to the stage and no muffler covers it.</summary>
    protected bool IsOpen(PointI cell) => !StageData.IsBlocked(cell) && !Muffler.IsMufflerCell(cell);

    /// <summary>Whether an explosion reaches the floor at once. If a piece takes the hit, the destruction of that piece decides.</summary>
    protected bool ReachesFloor(Bomb.DestroyCell hit)
    {
        if (!IsOpen(hit.Cell)) return false;
        if (hit.IsDestroyCompletely) return true;
        if (Grid.GetTile(hit.Cell) is { CurrentState: not Tile.State.Destroying } standing && !standing.IsInvincibleTile()) return false;
        if (hit.TargetTile is not { } target || !IsShielding(target)) return true;
        // A piece that the explosion broke at once is back in its pool and no longer knows what destroyed it.
        return target.IsInitialized && target.OrderEntity != hit.Bomb;
    }
}
