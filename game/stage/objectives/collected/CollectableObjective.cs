namespace Varnok;

/// <summary>A goal whose pieces fly to the panel and count when they arrive.</summary>
public abstract class CollectableObjective : Objective
{
    static readonly CompleteReserved completeReservedMsg = new();

    readonly List<ObjectiveCollectingEffect> flights = [];
    readonly List<string> collectSounds = [];

    /// <summary>Sent when the goal will be reached with the pieces that are still flying.</summary>
    public class CompleteReserved : MessageBase;

    public int CollectedAndWaitingCount => CollectedCount + flights.Count;

    // One hit may send more pieces than are needed.
    public override bool IsCompleteReserved => CollectedAndWaitingCount >= ObjectiveCount;

    /// <summary>Whether any goal collects the piece, which then flies to the panel.</summary>
    public static bool IsAnyCollecting(Tile tile)
    {
        foreach (var objective in EntitySystem.Enumerable<CollectableObjective>())
            if (objective.IsCollectingTile(tile))
                return true;
        return false;
    }

    /// <summary>Whether this goal collects the piece, which then flies to the panel instead of being seen to break.</summary>
    public virtual bool IsCollectingTile(Tile tile) => IsObjectiveTile(tile) && IsTaking(tile.OrderEntity);

    public bool IsCollecting() => flights.Count > 0;
    public int GetWaitingEffectsCount() => flights.Count;

    /// <summary>Whether something that this hit has freed is still flying.</summary>
    public bool CheckOrderEntities(EntityBase orderEntity)
    {
        foreach (var flight in flights)
            if (flight.HasOrderEntity(orderEntity))
                return true;
        return false;
    }

    public override float GetPieceProgress() => ObjectiveCount > 0 ? Math.Clamp((float)CollectedAndWaitingCount / ObjectiveCount, 0, 1) : 1;
    public override int GetPieceCount() => Math.Max(0, ObjectiveCount - CollectedAndWaitingCount);

    protected abstract bool IsObjectiveTile(Tile tile);

    /// <summary>Adds a sound. One of them is chosen at random each time when a piece arrives.</summary>
    protected void AddCollectSound(string name) => collectSounds.Add(name);

    /// <param name="name">The name of the sounds, with {0} in place of their numbers, which begin at 1.</param>
    protected void AddCollectSound(string name, int number)
    {
        for (var i = 1; i <= number; i++) AddCollectSound(string.Format(name, i));
    }

    /// <summary>Lets a piece fly to the panel. Returns false when the goal doesn't need it.</summary>
    /// <param name="offset">The distance from the centre of the cell, in world units.</param>
    /// <param name="sprite">The picture that flies, followed by the effect <paramref name="fxName"/>; null for those of the panel.</param>
    protected bool Collect(PointI cell, EntityBase? orderEntity, Vector3 offset = default, Sprite? sprite = null, string? fxName = null)
    {
        if (!IsTaking(orderEntity)) return false;
        if (Scouter.IsActive() || TargetItem == null)
        {
            Count();
            return true;
        }
        var wasReserved = IsCompleteReserved;
        flights.Add(ObjectiveCollectingEffect.Launch(TargetItem, cell, offset, orderEntity, sprite, fxName));
        if (IsCompleteReserved && !wasReserved) completeReservedMsg.Dispatch();
        return true;
    }

    protected override void OnCleanup()
    {
        flights.EntityCleanupAll();
        collectSounds.Clear();
        base.OnCleanup();
    }

    /// <summary>Whether the goal still takes pieces. All that one hit has freed fly together, even when fewer are needed.</summary>
    bool IsTaking(EntityBase? orderEntity) => !IsCompleteReserved || orderEntity != null && CheckOrderEntities(orderEntity);

    [Handler]
    void Handler(ObjectiveCollectingEffect.Completed msg)
    {
        if (!flights.Contains(msg.Effect)) return;
        if (collectSounds.Count > 0) SoundModule.PlaySound(collectSounds[EngineRandom.ForLooks.Range(0, collectSounds.Count)]);
        flights.EntityCleanup(msg.Effect);
        Count();
    }
}
