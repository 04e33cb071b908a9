namespace Varnok;

/// <summary>A piece with slots: each hit empties one, the last one ends the piece.</summary>
public abstract class MultihitTile : Tile
{
    readonly List<int> standingSlots = [];
    string hitSound = "";

    /// <summary>Slots that the present hit empties.</summary>
    public List<int> DestroyingSlots { get; } = [];
    public int RemainingSlots => standingSlots.Count;

    /// <summary>Empties a certain slot; false when it is empty already.</summary>
    public bool Destroy(EntityBase orderEntity, int slot)
    {
        DestroyingSlots.Clear();
        if (!standingSlots.Remove(slot)) return false;
        Empty(slot);
        return EndWhenEmpty(orderEntity, DestroyType.Self, DestroyAnimation.Fade, Cell, Cell);
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        FixedDestoryAnimation = DestroyAnimation.Fade;
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        standingSlots.Clear();
        DestroyingSlots.Clear();
        Fsm.Cleanup();
        Animator.Cleanup();
    }

    protected void SetHitSound(string name) => hitSound = name;

    protected void FillSlots(int count)
    {
        for (var slot = 0; slot < count; slot++) standingSlots.Add(slot);
    }

    protected virtual void OnSlotDestroyed(int slot) { }

    protected override bool OnDestroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        DestroyingSlots.Clear();
        for (var hits = DestroyingCompeletely ? standingSlots.Count : Math.Min(1, standingSlots.Count); hits > 0; hits--)
        {
            var at = EngineRandom.Range(0, standingSlots.Count);
            var slot = standingSlots[at];
            standingSlots.RemoveAt(at);
            Empty(slot);
        }
        return EndWhenEmpty(orderEntity, dType, anim, target, to);
    }

    void Empty(int slot)
    {
        DestroyingSlots.Add(slot);
        OnSlotDestroyed(slot);
    }

    bool EndWhenEmpty(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        if (standingSlots.Count == 0) return base.OnDestroy(orderEntity, dType, anim, target, to);
        TakeHit(hitSound, orderEntity, dType);
        return false;
    }
}
