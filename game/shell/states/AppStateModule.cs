using System.Runtime;

namespace Varnok;

/// <summary>
/// Knows where the player is: loading, title, town or stage. Each state has its own modules, which exist only as long as it lasts. A
/// transition covers the screen between two states.
/// </summary>
public partial class AppStateModule : Module
{
    /// <summary>How much may be created after a curtain before garbage is collected again.</summary>
    const long BYTES_WITHOUT_PAUSE = 32 << 20;

    readonly FSM<State> fsm = new();
    readonly StateChangeBegin stateChangeBeginMsg = new();
    readonly StateChangeEnd stateChangeEndMsg = new();

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ConnectionModule connectionModule = null!;
    [Injection] readonly TransitionModule transitionModule = null!;
    [Injection] readonly InputBlockModule inputBlockModule = null!;

    /// <summary>The stage that is played or about to start.</summary>
    StagePlayInfo playInfo = new();
    bool isSwitchReserved, hasPreparedShaders;

    public enum State { Loading, Title, Stage, Town }

    /// <summary>Starts a stage, also directly after another one.</summary>
    public class StartStageCall : MessageBase
    {
        public bool SkipPrepareDialog;
        public StagePlayInfo PlayInfo = null!;
    }

    public class StartTownCall : MessageBase;

    /// <summary>Goes back by one step: from the stage to the town, or from the town to the title.</summary>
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

    /// <summary>Sent before the modules of the new state are registered.</summary>
    public class StateChangeBegin : StateChangeMessageBase;

    /// <summary>Sent when all modules of the new state are registered, before the screen is uncovered.</summary>
    public class StateChangeEnd : StateChangeMessageBase;

    public State CurrentState => fsm.CurrentState;

    /// <summary>The previous state.</summary>
    public State LastState { get; set; }

    /// <summary>Whether the game is already going to another state, so that a second tap does nothing.</summary>
    public bool IsTravelling => isSwitchReserved || travelChore is { IsExecuting: true } || settingUpChore is { IsExecuting: true };

    /// <summary>Whether the dialog before a stage is open. Until it is confirmed, the player stays where they are.</summary>
    public bool IsPreparing => startDialog != null;

    /// <summary>Whether the player leaves for certain: no dialog before a stage can keep them any more.</summary>
    public bool IsLeaving => IsTravelling && startDialog is not { IsConfirmed: false };

    public override void OnRegistered() => fsm.Setup(this, State.Loading);

    public override void Update() => fsm.Update();

    public override void OnUnregistering() => fsm.Cleanup(advanceToEndState: true);

    /// <summary>Changes the state outside the current call, whose sender may belong to the old state.</summary>
    /// <param name="recurrentable">Leaves the state and enters it again if it is the current one.</param>
    public void ReserveSwitchTo(State state, bool recurrentable)
    {
        isSwitchReserved = true;
        DPC.Reserve(0, () =>
        {
            isSwitchReserved = false;
            if (!fsm.IsInitialized) return;
            LastState = CurrentState;
            fsm.SwitchTo(state, recurrentable);
            if (Scouter.IsActive()) return;
            ReleaseMemory();
            if (hasPreparedShaders) return;
            hasPreparedShaders = true;
            Graphics.PrepareShaders("Tile/SpriteNormal", "UI/Silhouette", "FX/PatternSwipe");
        });
    }

    public void NotifyStateChangeBegin() => Notify(stateChangeBeginMsg);
    public void NotifyStateChangeEnd() => Notify(stateChangeEndMsg);

    void Notify(StateChangeMessageBase msg)
    {
        (msg.PrevState, msg.State) = (LastState, CurrentState);
        msg.Dispatch();
    }

    /// <summary>Frees memory while the screen is covered, where the pause isn't noticed.</summary>
    static void ReleaseMemory()
    {
        TemplatePool.UnloadAllExceptMarked();
        Resources.UnloadUnused();
    }

    /// <summary>
    /// Collects garbage after a state was set up, and puts off the next time, as even a short collection takes half a frame. What lives on
    /// after two of them counts as old, and is left alone by the short ones.
    /// </summary>
    static void SettleMemory()
    {
        if (Scouter.IsActive()) return;
        GC.Collect();
        // This begins with the second collection. Any later one ends it.
        if (GCSettings.LatencyMode != GCLatencyMode.NoGCRegion) GC.TryStartNoGCRegion(BYTES_WITHOUT_PAUSE);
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
