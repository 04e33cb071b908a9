namespace Quorin;

/// <summary>A value handed over between a waiting chore and its owner: see <see cref="Chore.FetchInput{T}"/>.</summary>
public sealed class ChoreSignalData<T> : ChoreSignal
{
    /// <summary>The chore expects a value.</summary>
    public ChoreSignalData() => IsInput = true;

    /// <summary>The chore offers one.</summary>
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
