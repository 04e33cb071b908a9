namespace Varnok;

/// <summary>A piece with levels: each hit lowers the level, and the last one destroys the piece.</summary>
public abstract class LevelTile : Tile
{
    string hitSound = "";

    /// <summary>The number of hits that the piece still takes.</summary>
    public int Level
    {
        get;
        set
        {
            field = value;
            UpdateLevelSprite();
        }
    }

    /// <summary>Sets up the piece. Each kind sets in <see cref="OnSetup"/> how it is hit, how it moves and how it sounds.</summary>
    protected bool SetupWithLevel(int level)
    {
        BeginSetup();
        OnSetup();
        Level = level;
        View.SetSortingOrder(StageSortingOrder.Tile);
        return EndSetupUnplaced();
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        FixedDestoryAnimation = DestroyAnimation.Fade;
        (View as MultiSpriteTileView)?.ApplyNormal();
    }

    protected void SetHitSound(string name) => hitSound = name;

    /// <summary>Lets the piece tremble when it is tapped, and sets its sounds; all hits sound the same.</summary>
    protected void SetTapAndHit(string tapSound, string hit)
    {
        SetTapTremble(true);
        SetTapSound(tapSound);
        SetDestroySound(hit);
        SetHitSound(hit);
    }

    protected virtual void UpdateLevelSprite() => ShowLevel(Level);

    /// <summary>Called when a hit has lowered the level but not destroyed the piece.</summary>
    protected virtual void OnLevelDown() { }

    protected override bool OnDestroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        if (!DestroyingCompeletely && Level > 0) Level--;
        if (DestroyingCompeletely || Level == 0) return base.OnDestroy(orderEntity, dType, anim, target, to);
        LaunchFragment(Level);
        TakeHit(hitSound, orderEntity, dType, to);
        OnLevelDown();
        return false;
    }
}
