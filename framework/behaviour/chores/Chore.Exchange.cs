namespace Quorin;

/// <summary>Values handed to and taken from a chore that waits for that; each wakes it at once.</summary>
public partial class Chore
{
    /// <summary>True when the chore waited for such a value and has it now.</summary>
    public bool FetchInput<T>(T value) => DataSignal<T>()?.FetchInput(value) ?? false;

    public bool IsWaitingForFetchInput<T>() => DataSignal<T>() is { IsInput: true };

    /// <summary>Takes the value that the chore offers.</summary>
    public bool FetchOutput<T>(out T? value)
    {
        value = default;
        return DataSignal<T>()?.FetchOutput(out value) ?? false;
    }

    /// <summary>The offered value, which stays where it is.</summary>
    public T? PeekOutput<T>() => DataSignal<T>() is { IsInput: false } signal ? signal.Value : default;

    public bool IsWaitingForFetchOutput<T>() => DataSignal<T>() is { IsInput: false };

    /// <summary>Wakes a chore that yielded <see cref="WaitFor.Resume"/>.</summary>
    public bool Resume() => FetchInput(WaitFor.ResumeType.Value);

    public bool IsWaitingForResume() => IsWaitingForFetchInput<WaitFor.ResumeType>();

    ChoreSignalData<T>? DataSignal<T>() => IsExecuting ? Signal as ChoreSignalData<T> : null;
}
