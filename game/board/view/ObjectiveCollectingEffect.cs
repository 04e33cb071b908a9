using System.Collections;

namespace Varnok;

/// <summary>A collected piece that flies to its goal on the panel. Whoever launches it cleans it up after it has arrived.</summary>
public class ObjectiveCollectingEffect : ResettableEntity<ObjectiveItem, PointI, Vector3>
{
    /// <summary>Seconds between the starts of pieces that fly off from the same cell.</summary>
    const float EFFECT_INTERVAL = 0.1f;

    readonly Completed completedMsg = new();
    readonly CollectingEffect effect = new();

    [SceneObject("UIRoot/Camera")] readonly Camera interfaceCamera = null!;
    [SceneObject("2DRoot/Camera")] readonly Camera boardCamera = null!;
    [Managed] Chore? flight;
    EntityBase? orderEntity;
    Sprite sprite = null!;
    string fxName = "";
    PointI cell;
    float startTime;

    /// <summary>Sent when the piece has arrived at the goal panel.</summary>
    public class Completed : MessageBase
    {
        public ObjectiveCollectingEffect Effect = null!;
    }

    public ObjectiveItem TargetItem { get; private set; } = null!;

    /// <param name="cell">The cell where the piece was.</param>
    /// <param name="offset">The distance from the centre of the cell, in world units.</param>
    /// <param name="orderEntity">What destroyed the piece.</param>
    /// <param name="sprite">The picture that flies; null for the goal's own.</param>
    /// <param name="fxName">The effect that follows the picture; null for the goal's own.</param>
    public static ObjectiveCollectingEffect Launch(ObjectiveItem item, PointI cell, Vector3 offset, EntityBase? orderEntity, Sprite? sprite = null, string? fxName = null)
    {
        var effect = new ObjectiveCollectingEffect { orderEntity = orderEntity, sprite = sprite ?? item.Sprite.Sprite!, fxName = fxName ?? item.CollectingEffectName };
        effect.Setup(item, cell, offset);
        return effect;
    }

    public bool HasOrderEntity(EntityBase entity) => orderEntity == entity;

    protected override bool OnSetup(ObjectiveItem item, PointI cell, Vector3 offset)
    {
        TargetItem = item;
        (this.cell, startTime) = (cell, FindStartTime(cell));
        effect.Setup(sprite);
        effect.AddEffect(fxName);
        var from = interfaceCamera.ViewportToWorld(boardCamera.WorldToViewport(Coordinates.CellToWorld(cell) + offset));
        flight = Chore.Execute(Fly, from, item.Sprite.Transform.Position, startTime - Time.Now);
        return true;
    }

    protected override void OnCleanup()
    {
        orderEntity = null;
        effect.Cleanup();
    }

    float FindStartTime(PointI from)
    {
        var time = Time.Now;
        foreach (var other in EntitySystem.Enumerable<ObjectiveCollectingEffect>())
            if (other != this && other.cell == from)
                time = Math.Max(time, other.startTime + EFFECT_INTERVAL);
        return time;
    }

    IEnumerator Fly(Vector3 from, Vector3 to, float delay)
    {
        if (delay > 0) yield return WaitFor.GameSeconds(delay);
        var landed = WaitFor.Message<CollectingEffect.Completed>(effect);
        effect.Play(from, to);
        yield return landed;
        completedMsg.Effect = this;
        yield return Exitable.Dispatch(completedMsg);
    }
}
