namespace Varnok;

/// <summary>A piece that lies over a cell and whatever else is there.</summary>
public abstract class OverlayTile : Tile;

/// <summary>An overlay that may hold another piece, which is shown in the cell but enters the grid only when the overlay is gone.</summary>
public abstract class ContainableOverlayTile : OverlayTile
{
    public Tile? ContainTileRaw { get; set; }

    /// <summary>Whether the piece inside can be matched through the overlay.</summary>
    public bool IsContentMatchable { get; set; }

    /// <summary>Whether the overlay hides the piece inside it.</summary>
    public virtual bool IsHidingContainTile() => false;

    /// <param name="recursive">Returns the innermost piece when overlays hold each other, not the next one.</param>
    /// <param name="seeThrough">Also returns a piece that is hidden.</param>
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

    /// <summary>Puts the piece from inside onto the board, so that it is there when the message of the overlay's end comes.</summary>
    protected override void OnDestroyedBegin()
    {
        if (ContainTileRaw is not { } tile) return;
        // The piece has moved with the overlay, which may be trembling, and must be shown normally again.
        Animator.UpdateReceiver = null;
        tile.Animator.ShowAtRest();
        tile.View.Node.SetActive(true);
        var life = tile.LifeNumber;
        Grid.Lock(Cell, this);
        Grid.Unoccupy(this);
        tile.Deploy(Cell);
        Grid.Unlock(Cell, this);
        // A cherry destroys itself when it is freed and is back in its pool already.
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
