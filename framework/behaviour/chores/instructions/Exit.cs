using System.Collections;

namespace Quorin;

/// <summary>
/// Ends a routine when it is yielded. Members such as <see cref="Dispatch"/> act at once, before the yield; for an action that may cancel
/// the chore itself use <see cref="Exitable"/>.
/// </summary>
public static class Exit
{
    /// <summary>Ends this routine and runs another one in its place.</summary>
    public static ChoreInstruction AndContinue(IEnumerator routine)
    {
        var instruction = ChoreInstructionDepot.ExitAndContinue;
        instruction.Enumerator = routine;
        return instruction;
    }

    /// <summary>Ends the chore with all its routines.</summary>
    public static ChoreInstruction AllChoreChain() => ChoreInstructionDepot.ExitAllChain;

    public static ChoreInstruction Dispatch(MessageBase message, object? filter = null)
    {
        message.Dispatch(filter);
        return ChoreInstructionDepot.Exit;
    }

    public static ChoreInstruction DispatchResult(SuccessMessageBase message, bool success, object? filter = null)
    {
        message.DispatchResult(success, filter);
        return ChoreInstructionDepot.Exit;
    }

    public static ChoreInstruction Reply(RequestBase request)
    {
        request.Reply();
        return ChoreInstructionDepot.Exit;
    }

    public static ChoreInstruction ReplyResult(SuccessRequestBase request, bool success)
    {
        request.ReplyResult(success);
        return ChoreInstructionDepot.Exit;
    }

    public static ChoreInstruction SwitchTo<TState>(FSM<TState> fsm, TState state, bool recurrent = false) where TState : struct, Enum
    {
        fsm.SwitchTo(state, recurrent);
        return ChoreInstructionDepot.Exit;
    }
}
