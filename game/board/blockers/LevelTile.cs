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

    protected override void OnSetup()
    {
        base.OnSetup();
        FixedDestoryAnimation = DestroyAnimation.Fade;
        (View as MultiSpriteTileView)?.ApplyNormal();
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        Fsm.Cleanup();
        Animator.Cleanup();
    }

    protected void SetHitSound(string name) => hitSound = name;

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
