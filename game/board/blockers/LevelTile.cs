namespace Varnok;

/// <summary>A piece that takes several hits.</summary>
public abstract class LevelTile : Tile
{
    string hitSound = "";
    int level;

    /// <summary>Hits that it still takes.</summary>
    public int Level
    {
        get => level;
        protected set => ShowLevel(level = value);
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

    /// <summary>A hit was absorbed.</summary>
    protected virtual void OnLevelDown() { }

    protected override bool OnDestroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        if (!Survives(ref level, hitSound, orderEntity, dType)) return base.OnDestroy(orderEntity, dType, anim, target, to);
        OnLevelDown();
        return false;
    }
}
