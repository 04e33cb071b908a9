using System.Collections;

namespace Varnok;

/// <summary>
/// A button of the town's menu. Several callers may hide, show, disable and enable it at the same time, each with a tag, and each can
/// only take back its own request. Derived classes define the animations.
/// </summary>
public abstract class MenuEntity : ResettableEntity
{
    readonly Showed showedMsg = new();
    readonly Hidden hiddenMsg = new();
    readonly TagVote visibleVote = new(), enableVote = new();

    protected readonly FSM<State> Fsm = new();
    protected readonly Selected SelectedMsg = new();

    /// <summary>The button rests in Hide and Show, and moves in Hiding and Showing.</summary>
    public enum State { Hide, Hiding, Showing, Show }

    /// <summary>Sent when the button has appeared. The filter is its <see cref="MenuType"/>.</summary>
    public class Showed : MessageBase;

    /// <summary>Sent when the button has disappeared. The filter is its <see cref="MenuType"/>.</summary>
    public class Hidden : MessageBase;

    /// <summary>Sent when the player has clicked the button and the click was accepted.</summary>
    public class Selected : MessageBase;

    /// <summary>Whether the button should be visible; its animation may still be running.</summary>
    public bool IsVisible { get; private set; }
    public State CurrentState => Fsm.CurrentState;

    public abstract RectTransform RectTr { get; set; }
    public abstract Button Button { get; set; }
    public abstract MenuType MenuType { get; }

    /// <summary>Decides whether the button is shown: receives what the tags ask for and returns the answer; null for no change.</summary>
    public virtual Func<bool, bool>? CheckVisibleCondition { get; set; }

    public State GetCurrentState() => CurrentState;

    /// <param name="value">False to hide the button until this tag asks for something else.</param>
    /// <param name="forced">True to show the button even when other tags hide it.</param>
    public void SetVisible(string tag, bool value, bool forced, bool instant)
    {
        visibleVote.Cast(tag, value, forced);
        RefreshVisible(instant);
    }

    /// <summary>Shows or hides the button as the tags ask for. Returns false when nothing has changed.</summary>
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

    /// <summary>Forgets the requests of all tags. The caller must then call <see cref="RefreshVisible"/> to show the button.</summary>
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

    /// <summary>Logs which tags hide the button and which disable it.</summary>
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

    /// <summary>Puts the button in its visible place, without an animation.</summary>
    protected abstract void Show();
    protected abstract void Hide();

    /// <summary>Plays the sound of a click and sends <see cref="Selected"/>. Returns false when the button is disappearing.</summary>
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
        yield return AtEnd.GoOn(() =>
        {
            RectTr.SetActive(false);
            Fsm.SwitchTo(State.Hide);
        });
        yield return HideAnimation();
    }

    [FSM(State.Showing)]
    IEnumerator UpdateShowing(Updating msg)
    {
        RectTr.SetActive(true);
        yield return AtEnd.GoOn(() => Fsm.SwitchTo(State.Show));
        yield return ShowAnimation();
    }

    [FSM(State.Show)]
    void BeginShow(BeginState msg)
    {
        Show();
        showedMsg.Dispatch(MenuType);
        if (!IsVisible) Fsm.SwitchTo(State.Hiding);
    }
}
