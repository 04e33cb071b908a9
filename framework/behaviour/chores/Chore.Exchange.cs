namespace Quorin;

// Passes values to and from a chore that waits for that. The chore goes on at once.
public partial class Chore
{
    /// <summary>Passes a value to the chore; false when the chore is not waiting for a value of this type.</summary>
    public bool FetchInput<T>(T value) => DataSignal<T>()?.FetchInput(value) ?? false;

    public bool IsWaitingForFetchInput<T>() => DataSignal<T>() is { IsInput: true };

    /// <summary>Takes the value that the chore offers; false when the chore offers none of this type.</summary>
    public bool FetchOutput<T>(out T? value)
    {
        value = default;
        return DataSignal<T>()?.FetchOutput(out value) ?? false;
    }

    /// <summary>The value that the chore offers. It is not taken, so the chore goes on waiting.</summary>
    public T? PeekOutput<T>() => DataSignal<T>() is { IsInput: false } signal ? signal.Value : default;

    public bool IsWaitingForFetchOutput<T>() => DataSignal<T>() is { IsInput: false };

    /// <summary>Wakes a chore that waits for <see cref="WaitFor.Resume"/>; false when it does not.</summary>
    public bool Resume() => FetchInput(WaitFor.ResumeType.Value);

    public bool IsWaitingForResume() => IsWaitingForFetchInput<WaitFor.ResumeType>();

    ChoreSignalData<T>? DataSignal<T>() => IsExecuting ? Signal as ChoreSignalData<T> : null;
}
