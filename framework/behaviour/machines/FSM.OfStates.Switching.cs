namespace Quorin;

public sealed partial class FSM<TState>
{
    /// <summary>Switches that follow a first one without a pause; more can only be a circle.</summary>
    const int MAX_CONT_SWITCHING = 100;

    TState nextState;

    // Asked for by a handler while a switch runs; comes after it.
    TState reservedState;
    bool isRecurrentSwitch;
    bool isSwitching;
    bool isInEndState;

    bool IsSwitchDue => isRecurrentSwitch || !AreSame(CurrentState, nextState);

    /// <summary>
    /// Asks for another state. From outside the switch runs at once; from a handler of this machine it runs right after that
    /// handler, and from the updating routine at its next yield.
    /// </summary>
    /// <param name="recurrentable">Also leave and enter again when that is the current state.</param>
    /// <returns>Whether the switch has run, or follows the one that is running.</returns>
    public bool SwitchTo(TState state, bool recurrentable = false)
    {
        if (!IsInitialized) return false;
        if (isSwitching) return Reserve(state, recurrentable);
        nextState = reservedState = state;
        isRecurrentSwitch = recurrentable;
        return !routing && CheckNextState();
    }

    public override bool SwitchTo(string stateName, bool recurrentable = false)
    {
        // Parsing alone would also take numbers and lists of names.
        if (Enum.TryParse(stateName, out TState state) && Enum.GetName(state) == stateName) return SwitchTo(state, recurrentable);
        EngineConsole.Error("FSM.SwitchTo(): No such state: " + stateName);
        return false;
    }

    bool Reserve(TState state, bool recurrentable)
    {
        if (recurrentable)
        {
            EngineConsole.Error($"FSM.SwitchTo(): Can't switch recurrently while switching. {Dump(state)}");
            return false;
        }
        reservedState = state;
        if (!AreSame(state, nextState)) return true;
        EngineConsole.Warning($"FSM.SwitchTo(): Already switching. {Dump(state)}");
        return false;
    }

    /// <summary>Runs the switch that is due, and those that its handlers ask for.</summary>
    bool CheckNextState()
    {
        // A routine can't be cancelled in the middle of its step: its end, or the next update, comes back here.
        if (!IsInitialized || isCleaningUp || isSwitching || updatingChore is { IsOnStack: true }) return false;
        if (!IsSwitchDue) return false;

        isRecurrentSwitch = false;
        isSwitching = true;
        var life = lifeNumber;
        for (var followers = 0; ; followers++)
        {
            DoSwitching(life);
            if (life != lifeNumber) return true;
            if (AreSame(reservedState, nextState)) break;
            if (followers == MAX_CONT_SWITCHING)
            {
                EngineConsole.Error("FSM.CheckNextState(): Infinite switching detected.");
                reservedState = nextState;
                break;
            }
            nextState = reservedState;
        }
        isSwitching = false;
        return true;
    }

    void DoSwitching(int life)
    {
        if (TraceStateChange) EngineConsole.Info($"{DebugId}:{typeof(TState).FullName}: {CurrentState} => {nextState}");
        CancelUpdating();
        isInEndState = true;
        Route(EndState.Single);
        if (life != lifeNumber) return;
        isInEndState = false;

        var next = HandlersOf(nextState);
        if (next != current)
        {
            current.Unregister();
            next.Register();
        }
        current = next;
        PrevState = CurrentState;
        CurrentState = nextState;
        ResetStateBeginTime();
        Route(BeginState.Single);
    }

    static bool AreSame(TState left, TState right) => EqualityComparer<TState>.Default.Equals(left, right);

    string Dump(TState requested) => $"Current: {CurrentState} / Next: {nextState} / SwitchTo: {requested}";
}
