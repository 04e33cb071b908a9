using System.Collections;

namespace Varnok;

/// <summary>A collected piece on its way to its objective's place on the panel. Who launches it cleans it up when it has arrived.</summary>
public class ObjectiveCollectingEffect : ResettableEntity<ObjectiveItem, PointI, Vector3>
{
    /// <summary>Pieces from one cell fly one after the other.</summary>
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

    /// <summary>It has landed.</summary>
    public class Completed : MessageBase
    {
        public ObjectiveCollectingEffect Effect = null!;
    }

    public ObjectiveItem TargetItem { get; private set; } = null!;

    /// <param name="cell">Where the piece was.</param>
    /// <param name="offset">From the cell's centre, in world units.</param>
    /// <param name="orderEntity">Who broke it.</param>
    /// <param name="sprite">What flies; else the objective's picture.</param>
    /// <param name="fxName">What it has in tow; else the objective's trail.</param>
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
