namespace Varnok;

/// <summary>
/// Where the player is: loading, title, town or stage. Each state brings its own modules and takes them along when it is left; the
/// way from one to the next lies behind a curtain.
/// </summary>
public partial class AppStateModule : Module
{
    readonly FSM<State> fsm = new();
    readonly StateChangeBegin stateChangeBeginMsg = new();
    readonly StateChangeEnd stateChangeEndMsg = new();

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ConnectionModule connectionModule = null!;
    [Injection] readonly TransitionModule transitionModule = null!;
    [Injection] readonly InputBlockModule inputBlockModule = null!;

    /// <summary>The stage that is played or about to be.</summary>
    StagePlayInfo playInfo = new();
    bool isSwitchReserved;

    public enum State { Loading, Title, Stage, Town }

    /// <summary>Plays a stage, also right after another one.</summary>
    public class StartStageCall : MessageBase
    {
        public bool SkipPrepareDialog;
        public StagePlayInfo PlayInfo = null!;
    }

    public class StartTownCall : MessageBase;

    /// <summary>One step back: from the stage to the town, from the town to the title.</summary>
    public class ExitCall : MessageBase
    {
        public bool ForceToReturnTitle;
    }

    public class StateQuery : QueryBase
    {
        public State PrevState, State;
    }

    public class StateChangeMessageBase : MessageBase
    {
        public State PrevState, State;
    }

    /// <summary>Before the modules of the new state are there.</summary>
    public class StateChangeBegin : StateChangeMessageBase;

    /// <summary>All of them are there; the curtain is about to open.</summary>
    public class StateChangeEnd : StateChangeMessageBase;

    public State CurrentState => fsm.CurrentState;

    /// <summary>The state before this one.</summary>
    public State LastState { get; set; }

    /// <summary>Something leads to another state already: a second tap starts nothing.</summary>
    public bool IsTravelling => isSwitchReserved || travelChore is { IsExecuting: true } || settingUpChore is { IsExecuting: true };

    public override void OnRegistered() => fsm.Setup(this, State.Loading);

    public override void Update() => fsm.Update();

    public override void OnUnregistering() => fsm.Cleanup(advanceToEndState: true);

    /// <summary>Outside of whatever asks for it, which may end with its state.</summary>
    /// <param name="recurrentable">Leaves and enters again when the state is the current one.</param>
    public void ReserveSwitchTo(State state, bool recurrentable)
    {
        isSwitchReserved = true;
        DPC.Reserve(0, () =>
        {
            isSwitchReserved = false;
            if (!fsm.IsInitialized) return;
            LastState = CurrentState;
            fsm.SwitchTo(state, recurrentable);
            if (!Scouter.IsActive()) ReleaseMemory();
        });
    }

    public void NotifyStateChangeBegin() => Notify(stateChangeBeginMsg);
    public void NotifyStateChangeEnd() => Notify(stateChangeEndMsg);

    void Notify(StateChangeMessageBase msg)
    {
        (msg.PrevState, msg.State) = (LastState, CurrentState);
        msg.Dispatch();
    }

    /// <summary>Nobody sees a pause behind the curtain.</summary>
    static void ReleaseMemory()
    {
        TemplatePool.UnloadAllExceptMarked();
        Resources.UnloadUnused();
    }

    /// <summary>What was set up stays for long. Sorted in now, behind the curtain, it costs no pause in play.</summary>
    static void SettleMemory()
    {
        if (!Scouter.IsActive()) GC.Collect();
    }

    [Handler]
    void Handler(Execution.Quitting msg)
    {
        fsm.Cleanup(advanceToEndState: true);
        VarnokModuleGroup.GamePlay.Cleanup(false);
        VarnokModuleGroup.Loaded.Cleanup(false);
        GameSystem.UnregisterModule(this);
    }

    [Handler]
    bool Handler(StateQuery query)
    {
        (query.PrevState, query.State) = (LastState, CurrentState);
        return true;
    }
}
