namespace Quorin;

public sealed partial class FSM<TState>
{
    /// <summary>How many switches may follow each other directly. More than that must be an endless loop.</summary>
    const int MAX_CONT_SWITCHING = 100;

    TState nextState;

    // The state that a handler asked for during a switch. The next switch leads there.
    TState reservedState;
    bool isRecurrentSwitch;
    bool isSwitching;
    bool isInEndState;

    bool IsSwitchDue => isRecurrentSwitch || !AreSame(CurrentState, nextState);

    /// <summary>
    /// Asks for another state. Called from outside, the switch runs at once; from a handler of this machine, right after that handler; and
    /// from the updating routine, at its next yield.
    /// </summary>
    /// <param name="recurrentable">Whether to leave and enter the state again if it is the current one.</param>
    /// <returns>True when the switch has run, or will follow the one that is running.</returns>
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
        // Parsing alone would also accept numbers and lists of names.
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

    /// <summary>Runs the switch that was asked for, if any, and then those that its handlers ask for.</summary>
    bool CheckNextState()
    {
        // A routine can't be cancelled during its own step. When that ends, or in the next update, this is called again.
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
