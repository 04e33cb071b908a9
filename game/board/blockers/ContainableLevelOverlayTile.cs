namespace Varnok;

/// <summary>An overlay that takes several hits: each lowers its level, and the last one frees the piece inside.</summary>
public abstract class ContainableLevelOverlayTile : ContainableOverlayTile, IPoolableEntity<int, Tile?>
{
    string hitSound = "";

    /// <summary>The number of hits that the overlay still takes.</summary>
    public int Level
    {
        get;
        set
        {
            field = value;
            UpdateLevelSprite();
        }
    }

    protected virtual StageSortingOrder SortingOrder => StageSortingOrder.OverlayGroup1;

    public bool Setup(int level, Tile? tile)
    {
        BeginSetup();
        OnSetup();
        Level = level;
        ContainTileRaw = tile;
        View.SetSortingOrder(SortingOrder);
        return EndSetupUnplaced();
    }

    /// <summary>Sets what all kinds share; each kind then sets how it is hit, how it moves and how it sounds.</summary>
    protected override void OnSetup()
    {
        base.OnSetup();
        FixedDestoryAnimation = DestroyAnimation.Breakout;
        (View as MultiSpriteTileView)?.ApplyNormal();
    }

    protected void SetSounds(string tap, string hit)
    {
        SetTapSound(tap);
        SetDestroySound(hit);
        hitSound = hit;
    }

    protected virtual void UpdateLevelSprite() => ShowLevel(Level);

    /// <summary>Called when a hit has lowered the level but not destroyed the overlay.</summary>
    protected virtual void OnLevelDown() { }

    protected override bool OnDestroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        if (!DestroyingCompeletely && Level > 0) Level--;
        if (DestroyingCompeletely || Level == 0) return base.OnDestroy(orderEntity, dType, anim, target, to);
        LaunchFragment(Level);
        TakeHit(hitSound, orderEntity, dType, Cell);
        OnLevelDown();
        return false;
    }
}
