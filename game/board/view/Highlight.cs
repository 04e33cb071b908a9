using System.Collections;

namespace Varnok;

/// <summary>A glow on one cell. Each use takes a new one from the pool, and it returns there by itself.</summary>
public class Highlight : PoolableEntity
{
    const float HIGHLIGHT_ALPHA_RATIO = 0.4f;

    readonly FSM<State> fsm = new();

    [TemplatePool("Stage/Highlight", "2DRoot/Background")] Transform root = null!;
    [TemplatePool("Stage/Highlight", "2DRoot/Background")] SpriteRenderer sprite = null!;
    float alpha;

    public enum State { Nothing, Show, Wait, Hide }

    /// <summary>Whether the glow stays until it is stopped.</summary>
    public bool IsKeepHighlighting { get; private set; }

    /// <summary>The delay before the glow, in seconds of real time; the other times are seconds of game time.</summary>
    public float Delay { get; private set; }
    public float ShowTime { get; private set; }
    public float WaitTime { get; private set; }

    /// <summary>How long the glow takes to fade from full brightness, in seconds.</summary>
    public float HideTime { get; private set; }

    public void Show(PointI cell, float fadeInInterval, float waitInterval, float fadeOutInterval, float delay)
    {
        if (!Begin(cell, false, fadeInInterval, delay)) return;
        (WaitTime, HideTime) = (waitInterval, fadeOutInterval);
    }

    /// <summary>Lights the cell until the glow is stopped.</summary>
    public void ShowKeep(PointI cell, float fadeInInterval, float delay) => Begin(cell, true, fadeInInterval, delay);

    /// <summary>Fades the glow out and returns it to the pool.</summary>
    public void Stop(float fadeOutInterval)
    {
        HideTime = fadeOutInterval;
        fsm.SwitchTo(State.Hide);
    }

    public void SetAlpha(float value)
    {
        alpha = value;
        sprite.Color = sprite.Color.WithAlpha(HIGHLIGHT_ALPHA_RATIO * value);
    }

    public override void Update() => fsm.Update();

    protected override bool OnSetup()
    {
        sprite.SetSortingOrder(StageSortingOrder.Highlight);
        SetAlpha(0);
        fsm.Setup(this, State.Nothing);
        return true;
    }

    protected override void OnCleanup() => fsm.Cleanup();

    bool Begin(PointI cell, bool isKept, float fadeInInterval, float delay)
    {
        if (fsm.CurrentState != State.Nothing)
        {
            EngineConsole.Warning("Highlight is already executing...");
            return false;
        }
        Coordinates.SetCell(root, cell);
        (IsKeepHighlighting, ShowTime, Delay) = (isKept, fadeInInterval, delay);
        fsm.SwitchTo(State.Show);
        return true;
    }

    [FSM(State.Nothing)]
    void NothingBegin(BeginState evt) => root.Node.SetActive(false);

    [FSM(State.Show)]
    IEnumerator ShowUpdating(Updating evt)
    {
        root.Node.SetActive(true);
        SetAlpha(0);
        if (Delay > 0) yield return WaitFor.Seconds(Delay);
        for (var phase = TimeTracker.Create(ShowTime, ClockType.EngineFrameTime); !phase.IsIntervalOver;)
        {
            SetAlpha(Easing.ExpoOut(phase.IntervalRate01));
            yield return WaitFor.Update();
        }
        SetAlpha(1);
        fsm.SwitchTo(State.Wait);
    }

    [FSM(State.Wait)]
    IEnumerator WaitUpdating(Updating evt)
    {
        if (IsKeepHighlighting) yield break;
        if (WaitTime > 0) yield return WaitFor.GameSeconds(WaitTime);
        fsm.SwitchTo(State.Hide);
    }

    [FSM(State.Hide)]
    IEnumerator HideUpdating(Updating evt)
    {
        // A glow that isn't bright yet fades in less time.
        var from = Math.Clamp(alpha, 0, 1);
        for (var phase = TimeTracker.Create(from * HideTime, ClockType.EngineFrameTime); !phase.IsIntervalOver;)
        {
            SetAlpha(from * (1 - Easing.QuadOut(phase.IntervalRate01)));
            yield return WaitFor.Update();
        }
        yield return Exitable.Cleanup(this);
    }
}
