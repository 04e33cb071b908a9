namespace Varnok;

/// <summary>Lies over a cell.</summary>
public abstract class OverlayTile : Tile;

/// <summary>
/// An overlay that may hold another piece. The held one is drawn in the cell but stands on the grid only when the overlay has gone.
/// </summary>
public abstract class ContainableOverlayTile : OverlayTile
{
    public Tile? ContainTileRaw { get; set; }

    /// <summary>The held piece may match through the overlay.</summary>
    public bool IsContentMatchable { get; set; }

    /// <summary>Nobody sees what it holds.</summary>
    public virtual bool IsHidingContainTile() => false;

    /// <param name="recursive">The innermost piece instead of the next.</param>
    /// <param name="seeThrough">Also one that is hidden.</param>
    public Tile? GetContainTile(bool recursive, bool seeThrough)
    {
        if (IsHidingContainTile() && !seeThrough) return null;
        var tile = ContainTileRaw;
        while (recursive && tile is ContainableOverlayTile inner) tile = inner.GetContainTile(false, false);
        return tile;
    }

    public bool ContainsColorTile() => GetContainTile(true, false) is ColorTile;
    public bool ContainsColorTile(TileColor color) => GetContainTile(true, false) is ColorTile tile && tile.TileColor == color;

    public override void Place(PointI cell)
    {
        base.Place(cell);
        PlaceContent(cell);
    }

    public override bool Deploy(PointI cell)
    {
        if (!base.Deploy(cell)) return false;
        PlaceContent(cell);
        return true;
    }

    public override bool IsMatchable(Tile tile) =>
        IsContentMatchable && HasCondition(HitCondition.MatchWithIncludedTile) && CurrentState != State.Drop && ContainTileRaw?.IsMatchable(tile) == true;

    public override bool IsSameKindOfTarget(Tile tile) =>
        HasCondition(HitCondition.CubeHitIncludedTile) && ContainTileRaw?.IsSameKindOfTarget(tile) == true;

    /// <summary>Sets the held piece free; whoever hears that the overlay is destroyed already finds it in the cell.</summary>
    protected override void OnDestroyedBegin()
    {
        if (ContainTileRaw is not { } tile) return;
        // The piece has moved with the overlay, which may be in the middle of a tremble.
        Animator.UpdateReceiver = null;
        tile.Animator.ShowAtRest();
        tile.View.Node.SetActive(true);
        var life = tile.LifeNumber;
        Grid.Lock(Cell, this);
        Grid.Unoccupy(this);
        tile.Deploy(Cell);
        Grid.Unlock(Cell, this);
        // A cherry has gone by itself, and lies in its pool.
        if (DestroyingCompeletely && tile.LifeNumber == life) tile.Destroy(OrderEntity!, DestroyType.Bomb, DestroyAnimation.None);
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        ContainTileRaw = null;
    }

    void PlaceContent(PointI cell)
    {
        if (ContainTileRaw == null) return;
        Animator.UpdateReceiver = ContainTileRaw.Animator;
        ContainTileRaw.Place(cell);
        ContainTileRaw.View.Node.SetActive(!IsHidingContainTile());
    }
}
