namespace Quorin;

/// <summary>Passes a value between a waiting chore and its owner: see <see cref="Chore.FetchInput{T}"/>.</summary>
public sealed class ChoreSignalData<T> : ChoreSignal
{
    /// <summary>Creates a signal for a chore that waits for a value.</summary>
    public ChoreSignalData() => IsInput = true;

    /// <summary>Creates a signal for a chore that offers a value.</summary>
    public ChoreSignalData(T value) => Value = value;

    public bool IsInput { get; }
    public T? Value { get; private set; }

    public bool FetchInput(T value)
    {
        if (!IsInput || IsTriggered) return false;
        Value = value;
        Trigger();
        return true;
    }

    public bool FetchOutput(out T? value)
    {
        value = Value;
        if (IsInput || IsTriggered) return false;
        Trigger();
        return true;
    }
}
