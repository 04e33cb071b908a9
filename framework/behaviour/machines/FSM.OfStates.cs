namespace Quorin;

/// <summary>
/// A state machine whose states are the values of an enum. It is bound to a context object, whose methods marked with
/// <see cref="FSMAttribute"/> say what happens in each state. The owner sets it up, updates it once a frame and cleans it up. Main thread
/// only.
/// </summary>
public sealed partial class FSM<TState> : FSM where TState : struct, Enum
{
    readonly Dictionary<TState, StateHandlers> stateToHandlers = [];
    StateHandlers current = StateHandlers.None;
    object? context;

    // Lets the machine notice that a handler has cleaned it up, and perhaps set it up again.
    int lifeNumber;
    bool isCleaningUp;

    public bool IsInitialized { get; private set; }

    public TState CurrentState { get; private set; }

    /// <summary>The state before the last switch.</summary>
    public TState PrevState { get; private set; }

    public override string? CurrentStateName => Enum.GetName(CurrentState);

    /// <summary>The name of the state with this number; null when there is none.</summary>
    public string? StateIntToName(int stateInt) => Enum.GetName((TState)Enum.ToObject(typeof(TState), stateInt));

    /// <summary>Starts the machine in a state. If its handlers ask for another state, the switch waits for the next update.</summary>
    public void Setup(object contextObj, TState startState)
    {
        Cleanup(advanceToEndState: false);
        if (contextObj != context || HasOtherParts(contextObj)) BindHandlers(contextObj);
        AssembleParts(contextObj);

        PrevState = CurrentState = nextState = reservedState = startState;
        isRecurrentSwitch = isSwitching = isInEndState = false;
        current = HandlersOf(startState);
        var life = ++lifeNumber;
        IsInitialized = true;
        current.Register();
        Route(Initializing.Single);
        if (life != lifeNumber) return;
        ResetStateBeginTime();
        Route(BeginState.Single);
    }

    /// <param name="advanceToEndState">Whether the current state still receives <see cref="EndState"/>.</param>
    public void Cleanup(bool advanceToEndState = false)
    {
        if (!IsInitialized || isCleaningUp) return;
        isCleaningUp = true;
        if (TraceStateChange) EngineConsole.Info($"{DebugId}:{typeof(TState).FullName}: {CurrentState} => Cleanup!");
        if (advanceToEndState && !isInEndState) Route(EndState.Single);
        current.Unregister();
        CancelUpdating();
        CleanupParts();
        IsInitialized = isCleaningUp = false;
        lifeNumber++;
    }

    /// <summary>Updates the current state, then switches if it has asked for another one.</summary>
    public void Update()
    {
        if (!IsInitialized) return;
        RouteUpdating();
        CheckNextState();
    }

    /// <summary>Passes an event to the state's handler for exactly its class, then switches if that asked for another state.</summary>
    public void Input(object evt)
    {
        if (!IsInitialized) return;
        if (evt is Updating) RouteUpdating();
        else Route(evt);
        CheckNextState();
    }

    StateHandlers HandlersOf(TState state) => stateToHandlers.GetValueOrDefault(state, StateHandlers.None);

    void BindHandlers(object contextObj)
    {
        context = contextObj;
        stateToHandlers.Clear();
        var info = GetClassInfo(contextObj.GetType());
        BindMethods(contextObj, info);
        BindParts(contextObj, info.Parts);
    }

    void BindMethods(object owner, ClassInfo info)
    {
        foreach (var (method, states) in info.Methods)
        {
            var handler = method.BindTo(owner);
            foreach (var state in states)
            {
                if (!stateToHandlers.TryGetValue(state, out var handlers)) stateToHandlers[state] = handlers = new StateHandlers();
                handlers.Add(handler);
            }
        }
    }
}
