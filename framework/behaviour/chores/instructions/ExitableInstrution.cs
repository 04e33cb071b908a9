/*
 * Carries a call and its arguments from the routine that yields it to the moment when Execute
 * makes the call. Exitable fills the current thread's one instance of a kind through Set and
 * returns it to be yielded; Execute empties that instance and then runs the call. So one Set
 * serves one Execute, and a second Set before it replaces the first call.
 */
namespace Quorin;

/// <summary>An action that a chore runs between two steps of its routine, where it can be cancelled safely.</summary>
public abstract class ExitableInstrution() : ChoreInstruction(ChoreInstructionType.Exitable)
{
    public abstract void Execute();
}

public sealed class ExitableAction : ExitableInstrution
{
    Action? action;

    public ExitableAction Set(Action action)
    {
        this.action = action;
        return this;
    }

    public override void Execute()
    {
        // Empties the field before the call, because the action may start a chore that sets this
        // same instance again; clearing it afterwards would wipe out the new action.
        var run = action!;
        action = null;
        run();
    }
}

public sealed class ExitableDispatch : ExitableInstrution
{
    (Dispatcher Dispatcher, object? Receiver, MessageBase Message, object? Filter) dispatch;

    public ExitableDispatch Set(Dispatcher dispatcher, object? receiver, MessageBase message, object? filter)
    {
        dispatch = (dispatcher, receiver, message, filter);
        return this;
    }

    public override void Execute()
    {
        var (dispatcher, receiver, message, filter) = dispatch;
        dispatch = default;
        dispatcher.Dispatch(receiver, message, filter);
    }
}

public sealed class ExitableCleanupEntity : ExitableInstrution
{
    EntityBase? entity;

    public ExitableCleanupEntity Set(EntityBase entity)
    {
        this.entity = entity;
        return this;
    }

    public override void Execute()
    {
        var leaving = entity!;
        entity = null;
        leaving.Cleanup();
    }
}

public sealed class ExitableSwitchTo : ExitableInstrution
{
    (FSM Fsm, string StateName, bool Recurrentable) request;

    public ExitableSwitchTo Set(FSM fsm, string stateName, bool recurrentable)
    {
        request = (fsm, stateName, recurrentable);
        return this;
    }

    public override void Execute()
    {
        var (fsm, stateName, recurrentable) = request;
        request = default;
        fsm.SwitchTo(stateName, recurrentable);
    }
}
