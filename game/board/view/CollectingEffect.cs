using System.Collections;

namespace Varnok;

/// <summary>A sprite that hops over the interface to another place, with a shadow below it and perhaps an effect that follows it.</summary>
public class CollectingEffect : ResettableEntity<Sprite>
{
    const string TEMPLATE = "Stage/CollectingEffect", CANVAS = "UIRoot/StageEffectCanvas", Layer = "UI";
    const float HOP = 2, GROWTH = 0.5f;

    [TemplatePool(TEMPLATE, CANVAS)] Transform root = null!;
    [TemplatePool(TEMPLATE, CANVAS, ChildPath = "Sprite")] SpriteRenderer sprite = null!;
    [TemplatePool(TEMPLATE, CANVAS, ChildPath = "Shadow")] SpriteRenderer shadow = null!;
    [Managed] Chore? animationChore;
    FXPlayer? effect;

    /// <summary>Sent when the sprite has arrived, with the effect as the filter for handlers.</summary>
    public class Completed : MessageBase;

    public bool IsPlaying => animationChore is { IsExecuting: true };

    /// <param name="name">The template of the effect that follows the sprite; empty for none.</param>
    public void AddEffect(string name)
    {
        if (name.Length == 0) return;
        effect = FXPlayer.Spawn(name, Vector3.Zero, CANVAS);
        effect.SetActionOnCleanup(() => effect = null);
    }

    /// <summary>Starts the flight between two positions in the world of the interface.</summary>
    public void Play(Vector3 from, Vector3 to) => animationChore = Chore.Execute(Fly, from, to);

    protected override bool OnSetup(Sprite picture)
    {
        root.Node.SetActive(false);
        root.SetLayer(Layer, true);
        sprite.Sprite = shadow.Sprite = picture;
        return true;
    }

    protected override void OnCleanup()
    {
        sprite.Sprite = shadow.Sprite = null;
        // An effect is still there only when the flight was interrupted.
        effect?.Cleanup();
    }

    IEnumerator Fly(Vector3 from, Vector3 to)
    {
        yield return AtEnd.GoOn(() => new Completed().Dispatch(this));
        root.Node.SetActive(true);
        effect?.RunAndDespawn(0.95f);
        for (var phase = TimeTracker.Create(1, ClockType.EngineFrameTime); !phase.IsIntervalOver;)
        {
            Show(from, to, phase.IntervalRate01);
            yield return WaitFor.Update();
        }
    }

    void Show(Vector3 from, Vector3 to, float rate)
    {
        // The sprite first moves back a little, then shoots off.
        var way = Easing.BackIn(Easing.SineOut(rate));
        var height = 2 * EngineMath.PingPong(rate, 0.5f);
        var size = Easing.CircOut(height);
        root.Position = EngineMath.LerpUnclamped(from, to, way);
        root.LocalRotation = EngineMath.Euler(0, 0, EngineMath.LerpUnclamped(-5, 10, way));
        sprite.Transform.LocalPosition = new(0, HOP * height, 0);
        sprite.Transform.LocalScale = new(1 + GROWTH * size);
        shadow.Color = shadow.Color.WithAlpha(0.7f - 0.4f * size);
        if (effect?.Fx) effect.Fx.Position = sprite.Transform.Position;
    }
}
