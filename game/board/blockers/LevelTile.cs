namespace Varnok;

/// <summary>A piece that takes several hits.</summary>
public abstract class LevelTile : Tile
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

    /// <summary>The whole set-up of a kind that says in <see cref="OnSetup"/> how it is hit, how it moves and how it sounds.</summary>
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

    /// <summary>The piece trembles when it is tapped, and every hit sounds like the last.</summary>
    protected void SetTapAndHit(string tapSound, string hit)
    {
        SetTapTremble(true);
        SetTapSound(tapSound);
        SetDestroySound(hit);
        SetHitSound(hit);
    }

    protected virtual void UpdateLevelSprite() => ShowLevel(Level);

    /// <summary>A hit was absorbed.</summary>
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
