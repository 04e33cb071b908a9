namespace Quorin;

/// <summary>Stands for a result that is none.</summary>
public enum Null { Value }

/// <summary>Yielded by a routine with a result: the result, or something to wait for on the way.</summary>
public readonly struct ChoreReturn<T>
{
    public readonly T? Value;

    /// <summary>The routine ends here.</summary>
    public readonly bool IsReturned;
    public readonly object? ControlObj;

    internal ChoreReturn(T? value, bool isReturned, object? controlObj) => (Value, IsReturned, ControlObj) = (value, isReturned, controlObj);

    public static implicit operator ChoreReturn<T>(T value) => new(value, true, null);
    public static implicit operator ChoreReturn<T>(ChoreInstruction instruction) => Control(instruction);
    public static implicit operator ChoreReturn<T>(ChoreSignal signal) => Control(signal);
    public static implicit operator ChoreReturn<T>(WaitForEnumerator wait) => Control(wait);
    public static implicit operator ChoreReturn<T>(ChoreReturnEnumerator call) => Control(call);
    public static implicit operator ChoreReturn<T>(ChoreReturn<Null> control) => Control(control.ControlObj);
    public static implicit operator T?(ChoreReturn<T> result) => result.Value;

    static ChoreReturn<T> Control(object? controlObj) => new(default, false, controlObj);
}

/// <summary>
/// Routines with a result. Such a routine is an <c>IEnumerator&lt;ChoreReturn&lt;T&gt;&gt;</c>; its caller yields
/// <see cref="Call{T}"/> and reads the value afterwards:
/// <code>
/// var answer = ChoreReturn.Call(AskPlayer());
/// yield return answer;
/// if (answer.Value) ...
/// </code>
/// </summary>
public static class ChoreReturn
{
    public static ChoreReturn<T> Return<T>(T value) => value;

    /// <summary>The default value; the argument only names its type.</summary>
    public static ChoreReturn<T> ReturnNull<T>(T value) => new(default, true, null);

    /// <summary>Waits for anything that a plain routine may yield.</summary>
    public static ChoreReturn<Null> Control(object? controlObj) => new(default, false, controlObj);

    public static ChoreReturnEnumerator<T> Call<T>(IEnumerator<ChoreReturn<T>> routine) => new(routine);

    /// <summary>The result of the routine that this thread's chores called last.</summary>
    public static T? Result<T>() => ChoreInstructionDepot.ChoreReturnDepot.Get<T>();

    public static class WaitFor
    {
        public static ChoreReturn<Null> Update() => Control(Quorin.WaitFor.Update());
        public static ChoreReturn<Null> Message<T>(object? filter = null) where T : MessageBase => Control(Quorin.WaitFor.Message<T>(filter));
        public static ChoreReturn<Null> Reply<T>(T request, object? filter = null) where T : RequestBase => Control(Quorin.WaitFor.Reply(request, filter));
        public static ChoreReturn<Null> Chore(Chore chore) => Control(Quorin.WaitFor.Chore(chore));
    }
}
