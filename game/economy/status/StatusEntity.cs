using System.Collections;

namespace Varnok;

/// <summary>
/// A counter in the status bar. Several screens can hide, show, disable and enable it at the same time, each under its own tag. It slides
/// in from above, pops when something lands on it, and hides its plus sign while it takes no clicks.
/// </summary>
public abstract class StatusEntity : ResettableEntity
{
    const float SHOW_Y = -20, HIDE_Y = 70, SHOW_DURATION = 0.3f, HIDE_DURATION = 0.15f;
    const float POP_DURATION = 0.3f, POP_SCALE = 1.1f, PUSH_SCALE = 0.9f, POP_MORE_SECONDS = 0.1f;
    const float PLUS_MARK_ANIMATION_DURATION = 0.2f;

    protected readonly FSM<State> Fsm = new();
    protected readonly Selected SelectedMsg = new();

    readonly Showed showedMsg = new();
    readonly Hidden hiddenMsg = new();
    readonly TagVote visibleVote = new(), enableVote = new();

    [Managed] Chore buttonChore = null!;

    RectTransform iconTr = null!;
    RectTransform? plusMarkTr;
    bool popMore;

    public enum State { Hide, Hiding, Showing, Show, Pop, Push }

    /// <summary>Sent when the counter is fully visible, with its <see cref="StatusType"/> as filter.</summary>
    public class Showed : MessageBase;

    /// <summary>Sent when the counter is hidden, with its <see cref="StatusType"/> as filter.</summary>
    public class Hidden : MessageBase;

    /// <summary>Sent when the player has clicked the counter.</summary>
    public class Selected : MessageBase;

    /// <summary>Whether the tags ask for the counter to be visible; its animation may still be under way.</summary>
    public bool IsVisible { get; private set; }
    public bool IsEnable { get; private set; }
    public State CurrentState => Fsm.CurrentState;
    public Button Button { get; private set; } = null!;

    public abstract RectTransform RectTr { get; set; }
    public abstract StatusType StatusType { get; }

    /// <summary>The width while the plus sign is shown.</summary>
    protected virtual float DefaultWidth => 0;

    /// <summary>The width while the plus sign is hidden.</summary>
    protected virtual float ExtendedWidth => 0;

    /// <summary>Returns the icon, to which rewards fly.</summary>
    public RectTransform GetIconTransform() => iconTr;

    /// <param name="value">Whether this tag allows the counter to be shown.</param>
    /// <param name="forced">Whether the counter is shown even if other tags hide it.</param>
    public void SetVisible(string tag, bool value, bool forced, bool instant)
    {
        visibleVote.Cast(tag, value, forced);
        RefreshVisible(instant);
    }

    /// <summary>Shows or hides the counter, as the tags ask. A running animation ends first, unless the change is instant.</summary>
    public void RefreshVisible(bool instant)
    {
        IsVisible = visibleVote.IsOn;
        Redraw();
        if (instant)
        {
            Fsm.SwitchTo(IsVisible ? State.Show : State.Hide);
            RectTr.SetActive(IsVisible);
            OnChangeVisible();
        }
        else if (IsVisible && CurrentState == State.Hide) Fsm.SwitchTo(State.Showing);
        else if (!IsVisible && CurrentState == State.Show) Fsm.SwitchTo(State.Hiding);
        else OnChangeVisible();
    }

    public void SetEnable(string tag, bool value, bool forced)
    {
        enableVote.Cast(tag, value, forced);
        RefreshEnable();
    }

    public virtual void RefreshEnable()
    {
        if (enableVote.IsOn == IsEnable) return;
        Button.Enabled = IsEnable = enableVote.IsOn;
        buttonChore.Reset();
        buttonChore.Execute();
        OnRefreshEnable();
    }

    /// <summary>Lets the counter swell for a moment, because something was added.</summary>
    public void Pop() => Bounce(State.Pop);

    /// <summary>Lets the counter shrink for a moment.</summary>
    public void Push() => Bounce(State.Push);

    /// <summary>Clears what all tags have asked of the counter.</summary>
    public virtual void ClearState()
    {
        visibleVote.Clear();
        enableVote.Clear();
        RefreshEnable();
    }

    public void PrintCurrentState() => TagVote.Print(StatusType, CurrentState, Button, visibleVote, enableVote);

    public override void Update() => Fsm.Update();

    protected override bool OnSetup()
    {
        Button = RectTr.GetComponent<Button>()!;
        iconTr = RectTr.FindChildByName<RectTransform>("Image")!;
        plusMarkTr = RectTr.FindChildByPath<RectTransform>("Board/PlusMark");
        RectTr.SetActive(false);
        Fsm.Setup(this, State.Hide);
        Button.Enabled = IsEnable = true;
        ShowPlusMark(1);
        buttonChore = Chore.Create(ButtonChore);
        return true;
    }

    protected override void OnCleanup()
    {
        RectTr.SetActive(false);
        Fsm.Cleanup();
    }

    /// <summary>Updates icon and texts. Only called while the counter is visible, and when it becomes so.</summary>
    protected abstract void Draw();

    protected void Redraw()
    {
        if (IsVisible) Draw();
    }

    protected virtual void OnRefreshEnable() { }

    /// <summary>Called when the visibility of this counter or others may have changed, so that counters can move aside.</summary>
    protected virtual void OnChangeVisible() { }

    /// <summary>Plays the sound of a click and announces it. Returns false while the counter is hidden, when clicks don't count.</summary>
    protected bool AcceptClick()
    {
        if (!IsVisible) return false;
        SoundModule.PlaySound("ButtonClick");
        SelectedMsg.Dispatch();
        return true;
    }

    protected void PlaceX(float x) => RectTr.AnchoredPosition = RectTr.AnchoredPosition with { X = x };

    void PlaceY(float y) => RectTr.AnchoredPosition = RectTr.AnchoredPosition with { Y = y };

    /// <summary>Stops the counter at this height and in its normal size, because a pop may have been cut off.</summary>
    void RestAt(float y)
    {
        PlaceY(y);
        RectTr.LocalScale = Vector3.One;
    }

    void Bounce(State state)
    {
        if (CurrentState == state) popMore = true;
        if (CurrentState != State.Show) return;
        popMore = false;
        Fsm.SwitchTo(state);
    }

    IEnumerator Slide(float from, float to, float seconds, Func<float, float> easing) =>
        TweenAnimation.Over(seconds, rate => PlaceY(float.Lerp(from, to, easing(rate))));

    IEnumerator PopAnimation(float peak)
    {
        const float HALF = POP_DURATION / 2;
        yield return AtEnd.GoOn(() => Fsm.SwitchTo(State.Show));
        for (var time = 0f; time < POP_DURATION;)
        {
            time += Time.Delta;
            // While more pops are asked for, the counter stays near its peak size.
            if (popMore) time += Math.Clamp(HALF - time, -POP_MORE_SECONDS, POP_MORE_SECONDS);
            popMore = false;
            RectTr.LocalScale = new(float.Lerp(1, peak, Easing.CubicOut(EngineMath.PingPong(Math.Min(time / POP_DURATION, 1), 0.5f))));
            yield return WaitFor.Update();
        }
    }

    IEnumerator ButtonChore()
    {
        if (plusMarkTr == null) yield break;
        yield return TweenAnimation.Over(PLUS_MARK_ANIMATION_DURATION, rate => ShowPlusMark(IsEnable ? Easing.BackOut(rate) : 1 - Easing.BackIn(rate)));
    }

    void ShowPlusMark(float share)
    {
        if (plusMarkTr == null) return;
        plusMarkTr.LocalScale = new(share);
        RectTr.SizeDelta = RectTr.SizeDelta with { X = float.Lerp(ExtendedWidth, DefaultWidth, share) };
    }

    [FSM(State.Hide)]
    void BeginHide(BeginState msg)
    {
        RestAt(HIDE_Y);
        hiddenMsg.Dispatch(StatusType);
        if (IsVisible) Fsm.SwitchTo(State.Showing);
    }

    [FSM(State.Hiding)]
    IEnumerator UpdateHiding(Updating msg)
    {
        yield return AtEnd.GoOn(() =>
        {
            RectTr.SetActive(false);
            Fsm.SwitchTo(State.Hide);
        });
        yield return Slide(SHOW_Y, HIDE_Y, HIDE_DURATION, Easing.Linear);
    }

    [FSM(State.Hiding)] void EndHiding(EndState msg) => OnChangeVisible();
    [FSM(State.Showing)] void BeginShowing(BeginState msg) => OnChangeVisible();

    [FSM(State.Showing)]
    IEnumerator UpdateShowing(Updating msg)
    {
        RectTr.SetActive(true);
        yield return AtEnd.GoOn(() => Fsm.SwitchTo(State.Show));
        yield return Slide(HIDE_Y, SHOW_Y, SHOW_DURATION, Easing.BackOut);
    }

    [FSM(State.Show)]
    void BeginShow(BeginState msg)
    {
        RestAt(SHOW_Y);
        showedMsg.Dispatch(StatusType);
        if (!IsVisible) Fsm.SwitchTo(State.Hiding);
    }

    [FSM(State.Pop)] IEnumerator UpdatePop(Updating msg) => PopAnimation(POP_SCALE);
    [FSM(State.Push)] IEnumerator UpdatePush(Updating msg) => PopAnimation(PUSH_SCALE);
}
