namespace Quorin;

/// <summary>The end of an operation that the system calls back for, on any thread: pass the signal as its callback.</summary>
public sealed class ChoreSignalAsyncCallback() : ChoreSignal(syncRequired: true, isSharable: true)
{
    public IAsyncResult? Result { get; private set; }

    public static implicit operator AsyncCallback(ChoreSignalAsyncCallback signal) => signal.Callback;

    void Callback(IAsyncResult result)
    {
        Result = result;
        Trigger();
    }
}
