namespace Quorin;

/// <summary>
/// Runs an action that may cancel the chore that yields it, such as cleaning up the chore's owner. If the chore is not cancelled, its
/// routine goes on at once.
/// </summary>
public static class Exitable
{
    public static ChoreInstruction Action(Action action) => ChoreInstructionDepot.ExitableAction.Set(action);

    public static ChoreInstruction Dispatch(MessageBase message, object? filter = null) => DispatchTo(null, message, filter);

    public static ChoreInstruction DispatchTo(object? receiver, MessageBase message, object? filter = null) =>
        Dispatch(Cord.GetCurrentDispatcher(), receiver, message, filter);

    public static ChoreInstruction Dispatch(Dispatcher dispatcher, object? receiver, MessageBase message, object? filter) =>
        ChoreInstructionDepot.ExitableDispatch.Set(dispatcher, receiver, message, filter);

    public static ChoreInstruction Cleanup(EntityBase entity) => ChoreInstructionDepot.ExitableCleanupEntity.Set(entity);

    public static ChoreInstruction SwitchTo(FSM fsm, string stateName, bool recurrentable = false) =>
        ChoreInstructionDepot.ExitableSwitchTo.Set(fsm, stateName, recurrentable);
}
