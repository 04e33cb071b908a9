namespace Quorin;

/// <summary>
/// A state machine over an enumeration, bound to a context object whose methods marked with <see cref="FSMAttribute"/> say
/// what happens in each state. Its owner sets it up, updates it once a frame and cleans it up. Main thread only.
/// </summary>
public sealed partial class FSM<TState> : FSM where TState : struct, Enum
{
    readonly Dictionary<TState, StateHandlers> stateToHandlers = [];
    StateHandlers current = StateHandlers.None;
    object? context;

    // Tells a step of the machine that a handler cleaned it up, and perhaps set it up again, meanwhile.
    int lifeNumber;
    bool isCleaningUp;

    public bool IsInitialized { get; private set; }

    public TState CurrentState { get; private set; }

    /// <summary>The state before the last switch.</summary>
    public TState PrevState { get; private set; }

    public override string? CurrentStateName => Enum.GetName(CurrentState);

    /// <summary>None when no state has that number.</summary>
    public string? StateIntToName(int stateInt) => Enum.GetName((TState)Enum.ToObject(typeof(TState), stateInt));

    /// <summary>Begins the first state. Switches that its handlers ask for wait for the next update.</summary>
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

    /// <param name="advanceToEndState">Tell the state that it ends.</param>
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

    /// <summary>Runs the state's update, then the switch that it asked for.</summary>
    public void Update()
    {
        if (!IsInitialized) return;
        RouteUpdating();
        CheckNextState();
    }

    /// <summary>Hands any object to the state's handler for exactly its class, then runs the switch that this asked for.</summary>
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
