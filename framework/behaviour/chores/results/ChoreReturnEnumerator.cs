using System.Collections;

namespace Quorin;

/// <summary>A call of a routine with a result: yield it, then read its value.</summary>
public abstract class ChoreReturnEnumerator : IEnumerator
{
    public abstract object? Current { get; }

    public abstract bool MoveNext();

    public void Reset() { }
}

public sealed class ChoreReturnEnumerator<T>(IEnumerator<ChoreReturn<T>> enumerator) : ChoreReturnEnumerator
{
    ChoreReturn<T> choreRet;

    /// <summary>The result; the default value when the routine ended without one.</summary>
    public T? Value => choreRet.Value;

    public override object? Current => choreRet.ControlObj;

    public static implicit operator T?(ChoreReturnEnumerator<T> call) => call.Value;

    public override bool MoveNext()
    {
        if (!enumerator.MoveNext()) return false;
        choreRet = enumerator.Current;
        if (!choreRet.IsReturned) return true;
        ChoreInstructionDepot.ChoreReturnDepot.Set(choreRet.Value);
        return false;
    }
}
