namespace Varnok;

/// <summary>An overlay that takes several hits: each lowers its level, the last one sets free what it holds.</summary>
public abstract class ContainableLevelOverlayTile : ContainableOverlayTile, IPoolableEntity<int, Tile?>
{
    string hitSound = "";

    /// <summary>Hits that it still takes.</summary>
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

    /// <summary>Each kind then says how it is hit, how it moves and how it sounds.</summary>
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

    /// <summary>A hit was absorbed.</summary>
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
