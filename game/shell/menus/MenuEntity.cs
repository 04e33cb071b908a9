using System.Collections;

namespace Varnok;

/// <summary>
/// A button of the town's menu. Many may hide, show, disable and enable it at the same time, each under a tag of its own, and
/// each withdraws only what it asked for itself; it comes and goes by the animations of its class.
/// </summary>
public abstract class MenuEntity : ResettableEntity
{
    readonly Showed showedMsg = new();
    readonly Hidden hiddenMsg = new();
    readonly TagVote visibleVote = new(), enableVote = new();

    protected readonly FSM<State> Fsm = new();
    protected readonly Selected SelectedMsg = new();

    /// <summary>At rest in the first and the last, on the way in the others.</summary>
    public enum State { Hide, Hiding, Showing, Show }

    /// <summary>The filter is the button's <see cref="MenuType"/>.</summary>
    public class Showed : MessageBase;

    /// <inheritdoc cref="Showed"/>
    public class Hidden : MessageBase;

    /// <summary>A click was accepted.</summary>
    public class Selected : MessageBase;

    /// <summary>What the tags ask for; the animation may still be on its way there.</summary>
    public bool IsVisible { get; private set; }
    public State CurrentState => Fsm.CurrentState;

    public abstract RectTransform RectTr { get; set; }
    public abstract Button Button { get; set; }
    public abstract MenuType MenuType { get; }

    /// <summary>Has the last word: gets what the tags ask for, gives what is shown.</summary>
    public virtual Func<bool, bool>? CheckVisibleCondition { get; set; }

    public State GetCurrentState() => CurrentState;

    /// <param name="value">False: hidden as long as this tag says so.</param>
    /// <param name="forced">Shown as long as this tag says so, whoever hides it.</param>
    public void SetVisible(string tag, bool value, bool forced, bool instant)
    {
        visibleVote.Cast(tag, value, forced);
        RefreshVisible(instant);
    }

    /// <summary>True when it changed.</summary>
    public bool RefreshVisible(bool instant)
    {
        var visible = visibleVote.IsOn;
        visible = CheckVisibleCondition?.Invoke(visible) ?? visible;
        if (visible == IsVisible) return false;
        IsVisible = visible;
        if (instant)
        {
            Fsm.SwitchTo(visible ? State.Show : State.Hide);
            RectTr.SetActive(visible);
        }
        else if (visible && CurrentState == State.Hide) Fsm.SwitchTo(State.Showing);
        else if (!visible && CurrentState == State.Show) Fsm.SwitchTo(State.Hiding);
        OnRefreshVisible();
        return true;
    }

    public void SetEnable(string tag, bool value, bool forced)
    {
        enableVote.Cast(tag, value, forced);
        RefreshEnable();
    }

    /// <summary>Who calls lets it be shown anew.</summary>
    public void ForgetVotes()
    {
        visibleVote.Clear();
        enableVote.Clear();
        RefreshEnable();
    }

    public virtual void RefreshEnable()
    {
        Button.Enabled = enableVote.IsOn;
        OnRefreshEnable();
    }

    /// <summary>Who hides it, and who disables it?</summary>
    public void PrintCurrentState() => TagVote.Print(MenuType, CurrentState, Button, visibleVote, enableVote);

    public override void Update() => Fsm.Update();

    protected override bool OnSetup()
    {
        RectTr.SetActive(false);
        Fsm.Setup(this, State.Hide);
        Button.Enabled = true;
        visibleVote.ClearRefusals();
        return true;
    }

    protected override void OnCleanup()
    {
        RectTr.SetActive(false);
        Fsm.Cleanup();
    }

    protected abstract IEnumerator ShowAnimation();
    protected abstract IEnumerator HideAnimation();

    /// <summary>Puts it where it is when shown.</summary>
    protected abstract void Show();
    protected abstract void Hide();

    /// <summary>Sounds and tells of a click; false for one on a button that is leaving.</summary>
    protected bool AcceptClick()
    {
        if (!IsVisible) return false;
        SoundModule.PlaySound("ButtonClick");
        SelectedMsg.Dispatch();
        return true;
    }

    protected virtual void OnRefreshEnable() { }
    protected virtual void OnRefreshVisible() { }

    [FSM(State.Hide)]
    void BeginHide(BeginState msg)
    {
        Hide();
        hiddenMsg.Dispatch(MenuType);
        if (IsVisible) Fsm.SwitchTo(State.Showing);
    }

    [FSM(State.Hiding)]
    IEnumerator UpdateHiding(Updating msg)
    {
        yield return HideAnimation();
        RectTr.SetActive(false);
        Fsm.SwitchTo(State.Hide);
    }

    [FSM(State.Showing)]
    IEnumerator UpdateShowing(Updating msg)
    {
        RectTr.SetActive(true);
        yield return ShowAnimation();
        Fsm.SwitchTo(State.Show);
    }

    [FSM(State.Show)]
    void BeginShow(BeginState msg)
    {
        Show();
        showedMsg.Dispatch(MenuType);
        if (!IsVisible) Fsm.SwitchTo(State.Hiding);
    }
}
