namespace Varnok;

/// <summary>An objective whose pieces fly to the panel; only their arrival counts.</summary>
public abstract class CollectableObjective : Objective
{
    static readonly CompleteReserved completeReservedMsg = new();

    readonly List<ObjectiveCollectingEffect> flights = [];
    readonly List<string> collectSounds = [];

    /// <summary>With the pieces in flight the objective is met.</summary>
    public class CompleteReserved : MessageBase;

    public int CollectedAndWaitingCount => CollectedCount + flights.Count;

    /// <summary>One blow may send more pieces than are needed.</summary>
    public bool IsCompleteReserved => CollectedAndWaitingCount >= ObjectiveCount;

    /// <summary>Some objective lets the piece fly to the panel.</summary>
    public static bool IsAnyCollecting(Tile tile)
    {
        foreach (var objective in EntitySystem.Enumerable<CollectableObjective>())
            if (objective.IsCollectingTile(tile))
                return true;
        return false;
    }

    /// <summary>The piece will fly, so it shows no destruction.</summary>
    public virtual bool IsCollectingTile(Tile tile) => IsObjectiveTile(tile) && IsTaking(tile.OrderEntity);

    public bool IsCollecting() => flights.Count > 0;
    public int GetWaitingEffectsCount() => flights.Count;

    /// <summary>Something that this one has set free is in flight.</summary>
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

    /// <summary>One of them is heard at each arrival.</summary>
    protected void AddCollectSound(string name) => collectSounds.Add(name);

    /// <param name="name">With {0} for the numbers from 1 on.</param>
    protected void AddCollectSound(string name, int number)
    {
        for (var i = 1; i <= number; i++) AddCollectSound(string.Format(name, i));
    }

    /// <summary>Lets a piece fly to the panel; false when it isn't needed.</summary>
    /// <param name="offset">From the cell's centre, in world units.</param>
    /// <param name="sprite">What flies, and <paramref name="fxName"/> what follows it, where they are not those of the panel's item.</param>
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

    /// <summary>Whatever one blow sets free flies together, also beyond the target.</summary>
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
