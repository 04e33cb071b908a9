using System.Collections;

namespace Varnok;

/// <summary>A collected piece on its way to its objective's place on the panel. Who launches it cleans it up when it has arrived.</summary>
public class ObjectiveCollectingEffect : ResettableEntity<ObjectiveItem, PointI, Vector3>
{
    /// <summary>Pieces from one cell fly one after the other.</summary>
    const float EFFECT_INTERVAL = 0.1f;

    /// <summary>When the last flight from a cell began, or will begin.</summary>
    static readonly Dictionary<PointI, float> lastFlights = [];

    readonly Completed completedMsg = new();
    readonly CollectingEffect effect = new();

    [SceneObject("UIRoot/Camera")] readonly Camera interfaceCamera = null!;
    [SceneObject("2DRoot/Camera")] readonly Camera boardCamera = null!;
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
        effect.Setup(item.Sprite.Sprite!);
        effect.AddEffect(item.CollectingEffectName);
        var from = interfaceCamera.ViewportToWorld(boardCamera.WorldToViewport(Coordinates.CellToWorld(cell) + offset));
        flight = Chore.Execute(Fly, from, item.Sprite.Transform.Position, TakeDelay(cell));
        return true;
    }

    protected override void OnCleanup()
    {
        orderEntity = null;
        effect.Cleanup();
    }

    static float TakeDelay(PointI cell)
    {
        var delay = lastFlights.TryGetValue(cell, out var last) ? Math.Max(0, last + EFFECT_INTERVAL - Time.Now) : 0;
        lastFlights[cell] = Time.Now + delay;
        return delay;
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
