using System.Collections;

namespace Varnok;

/// <summary>A glowing trail that flies over the interface in a random curve, faster and faster, and then returns to its pool.</summary>
public class FlyTrailEffect : PoolableEntity<RectTransform>
{
    const string TEMPLATE = "Stage/FlyTrailEffect", CANVAS = "UIRoot/StageEffectCanvas";

    [TemplatePool(TEMPLATE, CANVAS)] Transform trailTr = null!;
    [TemplatePool(TEMPLATE, CANVAS, ChildPath = "Trail")] TrailRenderer trailRenderer = null!;
    [TemplatePool(TEMPLATE, CANVAS, ChildPath = "Head")] Transform head = null!;
    [SceneObject("UIRoot/Camera")] readonly Camera camera = null!;
    [Managed] Chore flyChore = null!;

    // Positions in the world of the interface.
    public Vector3 From { get; set; }
    public Vector3 To { get; set; }

    /// <summary>How long the flight takes, in seconds of game time.</summary>
    public float Interval { get; set; } = 0.2f;

    /// <summary>How long to wait before the flight, in seconds of real time.</summary>
    public float Delay { get; set; }

    /// <param name="parent">The part of the interface that starts the trail; the trail itself belongs to no part.</param>
    public static FlyTrailEffect Play(Vector3 from, Vector3 to, RectTransform parent, float interval, float delay)
    {
        var effect = EntityPool<FlyTrailEffect>.SpawnSetup(parent)!;
        effect.From = new(from.X, from.Y, 0);
        effect.To = new(to.X, to.Y, 0);
        effect.Interval = interval;
        effect.Delay = delay;
        effect.Play();
        return effect;
    }

    public void Play() => flyChore.Execute();

    protected override bool OnSetup(RectTransform parent)
    {
        flyChore = Chore.Create(FlyChore);
        trailTr.Node.SetActive(false);
        trailTr.SetLayer("UI", true);
        return true;
    }

    protected override void OnCleanup() => trailTr.Node.SetActive(false);

    IEnumerator FlyChore()
    {
        if (Delay > 0) yield return WaitFor.Seconds(Delay);
        var path = MakePath();
        trailTr.Position = From;
        head.Node.SetActive(true);
        trailTr.Node.SetActive(true);
        for (var time = TimeTracker.Create(Interval, ClockType.EngineFrameTime); !time.IsIntervalOver;)
        {
            trailTr.Position = path.GetPosition(Easing.CubicIn(time.IntervalRate01) * path.TotalDistance);
            yield return WaitFor.Update();
        }
        trailTr.Position = To;
        head.Node.SetActive(false);
        yield return WaitFor.Seconds(trailRenderer.Time);
        yield return Exitable.Cleanup(this);
    }

    CatmullRomSpline MakePath()
    {
        var goal = camera.WorldToViewport(To);
        var random = EngineRandom.ForLooks;
        var center = Bezier.GetCenterPivot(From, To, side: goal.X < goal.Y ? 1 : -1, distRatio: random.Range(1f, 2f), at: random.Range(0.3f, 0.7f));
        return Bezier.Quadratic(From, center, To);
    }
}
