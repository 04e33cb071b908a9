namespace Varnok;

/// <summary>An overlay that takes several hits: each lowers its level, the last one sets free what it holds.</summary>
public abstract class ContainableLevelOverlayTile : ContainableOverlayTile, IPoolableEntity<int, Tile?>
{
    string hitSound = "";

    /// <summary>Hits that it still takes.</summary>
    public int Level { get; private set; }

    public bool Setup(int level, Tile? tile)
    {
        BeginSetup();
        OnSetup();
        (Cell, Level, ContainTileRaw) = (Coordinates.INVALID_CELL, level, tile);
        View.SetSortingOrder(StageSortingOrder.OverlayGroup1);
        UpdateLevelSprite();
        Animator = EntityPool<TileAnimator>.SpawnSetup<Tile>(this)!;
        Fsm.Setup(this, State.Unplaced);
        return EndSetup();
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

    protected override bool OnDestroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        if (!DestroyingCompeletely && Level > 0)
        {
            Level--;
            UpdateLevelSprite();
        }
        if (DestroyingCompeletely || Level == 0) return base.OnDestroy(orderEntity, dType, anim, target, to);
        Animator.PlayTremble();
        LaunchFragment(Level);
        SoundModule.PlaySound(hitSound, 1, 0);
        DispatchHit(orderEntity, dType);
        return false;
    }

    void UpdateLevelSprite() => (View as MultiSpriteTileView)?.ToggleActive(Math.Max(0, Level - 1));
}
