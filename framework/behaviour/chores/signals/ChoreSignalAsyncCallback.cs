namespace Quorin;

/// <summary>Triggers when a system operation calls back, on any thread. Pass the signal itself as the callback.</summary>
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
