using System.Collections;

namespace Quorin;

/// <summary>
/// Yielded as a routine's last step. What a member does besides, it does at once, before the yield:
/// for what may cancel the chore itself there is <see cref="Exitable"/>.
/// </summary>
public static class Exit
{
    /// <summary>The other routine takes this one's place.</summary>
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
