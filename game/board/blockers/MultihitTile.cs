namespace Varnok;

/// <summary>A piece with slots: each hit empties one, and the last one destroys the piece.</summary>
public abstract class MultihitTile : Tile
{
    readonly List<int> standingSlots = [];
    readonly List<int> destroyingSlots = [];
    string hitSound = "";

    public int GetRemainSlots() => standingSlots.Count;

    /// <summary>The slots that the current hit empties.</summary>
    public IReadOnlyList<int> GetDestroyingSlotIndexes() => destroyingSlots;

    /// <summary>Empties a certain slot, however soon after another hit. Returns true when that destroys the piece.</summary>
    public virtual bool Destroy(EntityBase orderEntity, int slotIndex)
    {
        destroyingSlots.Clear();
        return DestroySlot(slotIndex) && EndWhenEmpty(orderEntity, DestroyType.Self, DestroyAnimation.Fade, Cell, Cell);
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
        destroyingSlots.Clear();
    }

    protected void SetHitSound(string name) => hitSound = name;

    protected void FillSlots(int count)
    {
        for (var slot = 0; slot < count; slot++) standingSlots.Add(slot);
    }

    protected bool IsSlotStanding(int slotIndex) => standingSlots.Contains(slotIndex);

    /// <summary>Empties a slot; returns false when it is empty already.</summary>
    protected bool DestroySlot(int slotIndex)
    {
        if (!standingSlots.Remove(slotIndex)) return false;
        destroyingSlots.Add(slotIndex);
        OnSlotDestroyed(slotIndex);
        return true;
    }

    protected bool DestroyRandomSlot() => standingSlots.Count > 0 && DestroySlot(standingSlots[EngineRandom.Range(0, standingSlots.Count)]);

    protected virtual void OnSlotDestroyed(int slotIndex) { }

    protected override bool OnDestroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        destroyingSlots.Clear();
        DestroyRandomSlot();
        while (DestroyingCompeletely && standingSlots.Count > 0) DestroySlot(standingSlots[0]);
        return EndWhenEmpty(orderEntity, dType, anim, target, to);
    }

    bool EndWhenEmpty(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        if (standingSlots.Count == 0) return base.OnDestroy(orderEntity, dType, anim, target, to);
        TakeHit(hitSound, orderEntity, dType, to);
        return false;
    }
}
