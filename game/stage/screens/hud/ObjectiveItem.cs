using System.Collections;

namespace Varnok;

/// <summary>A goal on the panel: its picture with the number of missing pieces, and a tick when it is reached.</summary>
public class ObjectiveItem : EngineUIComponent
{
    const string TEMPLATE = "UI/ObjectiveItem";
    const string PANEL = "UIRoot/StageCanvas/InfoPanel/Objective/ObjectiveGroup";
    const float BOUNCE_TIME = 0.2f, HASTY_BOUNCE_TIME = 0.05f, GROWTH = 0.2f;

    readonly Chore bounceChore;

    [SceneObject("./Sprite")] Image sprite = null!;
    [SceneObject("./Text")] Text text = null!;
    [SceneObject("./Complete")] Image complete = null!;
    Objective? objective;
    int bounceCount;

    public ObjectiveItem() => bounceChore = Chore.Create(PlayBounces);

    /// <summary>The picture of the goal, to which collected pieces fly.</summary>
    public Image Sprite => sprite;

    /// <summary>The effect that follows pieces on their way to the panel; empty for none.</summary>
    public string CollectingEffectName { get; set; } = "";

    /// <summary>Adds the goal to the panel; null when there is no panel.</summary>
    public static ObjectiveItem? Spawn(Objective objective)
    {
        if (SceneNodeEx.Find(PANEL) is not { } panel || TemplatePool.Spawn(TEMPLATE, panel.Transform) is not { } node) return null;
        node.SetActive(true);
        var item = node.GetComponent<ObjectiveItem>()!;
        item.SetObjective(objective);
        return item;
    }

    public void SetObjective(Objective target)
    {
        objective = target;
        CollectingEffectName = "";
        sprite.Sprite = target.Sprite;
        ShowCount();
        text.Node.SetActive(!target.IsCompleted);
        complete.Node.SetActive(target.IsCompleted);
    }

    public void Bounce()
    {
        bounceCount++;
        StageEffectCanvasController.Sparkle(sprite.Transform);
        if (!bounceChore.IsExecuting) bounceChore.Execute();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!bounceChore.Cancel()) return;
        bounceCount = 0;
        sprite.Transform.LocalScale = Vector3.One;
    }

    void ShowCount() => text.Value = $"{objective!.RemainCount}";

    /// <summary>Plays the bounces one after the other, faster while more are waiting.</summary>
    IEnumerator PlayBounces()
    {
        for (; bounceCount > 0; bounceCount--)
        {
            for (var rate = 0f; rate < 1;)
            {
                rate = Math.Min(1, rate + Time.Delta / (bounceCount > 1 ? HASTY_BOUNCE_TIME : BOUNCE_TIME));
                var size = 1 + GROWTH * 2 * EngineMath.PingPong(Easing.CircOut(rate), 0.5f);
                sprite.Transform.LocalScale = new(size, size, 1);
                yield return WaitFor.Update();
            }
            sprite.Transform.LocalScale = Vector3.One;
        }
    }

    [Handler]
    void Handler(Objective.Changed msg)
    {
        if (msg.Objective != objective) return;
        ShowCount();
        // For goals whose pieces fly here, the picture bounces when a piece arrives.
        if (objective is not CollectableObjective) Bounce();
    }

    [Handler]
    void Handler(ObjectiveCollectingEffect.Completed msg)
    {
        if (msg.Effect.TargetItem == this) Bounce();
    }

    [Handler]
    IEnumerator Handler(Objective.Completed msg)
    {
        if (msg.Objective != objective) yield break;
        yield return WaitFor.GameSeconds(0.5f);
        text.Node.SetActive(false);
        complete.Node.SetActive(true);
    }
}
