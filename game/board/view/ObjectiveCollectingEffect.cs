using System.Collections;

namespace Varnok;

/// <summary>A collected piece on its way to its objective's place on the panel. Who launches it cleans it up when it has arrived.</summary>
public class ObjectiveCollectingEffect : ResettableEntity<ObjectiveItem, PointI, Vector3>
{
    readonly Completed completedMsg = new();

    [Managed] Chore? flight;
    EntityBase? orderEntity;

    /// <summary>It has landed.</summary>
    public class Completed : MessageBase
    {
        public ObjectiveCollectingEffect Effect = null!;
    }

    public ObjectiveItem TargetItem { get; private set; } = null!;

    /// <param name="cell">Where the piece was.</param>
    /// <param name="offset">From the cell's centre, in world units.</param>
    /// <param name="orderEntity">Who broke it.</param>
    public static ObjectiveCollectingEffect Launch(ObjectiveItem item, PointI cell, Vector3 offset, EntityBase? orderEntity)
    {
        var effect = new ObjectiveCollectingEffect { orderEntity = orderEntity };
        effect.Setup(item, cell, offset);
        return effect;
    }

    public bool HasOrderEntity(EntityBase entity) => orderEntity == entity;

    protected override bool OnSetup(ObjectiveItem item, PointI cell, Vector3 offset)
    {
        TargetItem = item;
        flight = Chore.Create(Fly);
        flight.Execute();
        return true;
    }

    protected override void OnCleanup() => orderEntity = null;

    IEnumerator Fly()
    {
        yield return WaitFor.GameSeconds(1);
        completedMsg.Effect = this;
        yield return Exitable.Dispatch(completedMsg);
    }
}
