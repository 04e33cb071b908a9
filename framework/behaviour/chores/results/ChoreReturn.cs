namespace Quorin;

/// <summary>The type of a result that does not exist: for steps that only wait.</summary>
public enum Null { Value }

/// <summary>What a routine with a result yields: the result, or something to wait for first.</summary>
public readonly struct ChoreReturn<T>
{
    public readonly T? Value;

    /// <summary>True when this is the result, which ends the routine.</summary>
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
/// Helps to write and call routines that have a result. Such a routine returns <c>IEnumerator&lt;ChoreReturn&lt;T&gt;&gt;</c>; its caller
/// yields <see cref="Call{T}"/> and reads the value afterwards:
/// <code>
/// var answer = ChoreReturn.Call(AskPlayer());
/// yield return answer;
/// if (answer.Value) ...
/// </code>
/// </summary>
public static class ChoreReturn
{
    public static ChoreReturn<T> Return<T>(T value) => value;

    /// <summary>Returns the default value as result; the argument only tells its type.</summary>
    public static ChoreReturn<T> ReturnNull<T>(T value) => new(default, true, null);

    /// <summary>Waits for anything that a routine without a result may yield.</summary>
    public static ChoreReturn<Null> Control(object? controlObj) => new(default, false, controlObj);

    public static ChoreReturnEnumerator<T> Call<T>(IEnumerator<ChoreReturn<T>> routine) => new(routine);

    /// <summary>The result of the routine that was called last on this thread.</summary>
    public static T? Result<T>() => ChoreInstructionDepot.ChoreReturnDepot.Get<T>();

    public static class WaitFor
    {
        public static ChoreReturn<Null> Update() => Control(Quorin.WaitFor.Update());
        public static ChoreReturn<Null> Message<T>(object? filter = null) where T : MessageBase => Control(Quorin.WaitFor.Message<T>(filter));
        public static ChoreReturn<Null> Reply<T>(T request, object? filter = null) where T : RequestBase => Control(Quorin.WaitFor.Reply(request, filter));
        public static ChoreReturn<Null> Chore(Chore chore) => Control(Quorin.WaitFor.Chore(chore));
    }
}
