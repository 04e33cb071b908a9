namespace Quorin;

/// <summary>Waits until every signal has triggered or was cancelled.</summary>
public sealed class WaitForAll<TSignal>(List<TSignal> signals) : WaitForEnumerator where TSignal : ChoreSignal
{
    public List<TSignal> Signals => signals;

    public override bool MoveNext() => signals.Exists(static signal => !signal.IsTriggered);
}

/// <summary>Waits until one of the signals has triggered. If several have, the first in the list counts.</summary>
public sealed class WaitForAny<TSignal>(List<TSignal> signals) : WaitForEnumerator where TSignal : ChoreSignal
{
    public List<TSignal> Signals => signals;

    public TSignal? TriggeredSignal { get; private set; }

    public T? GetTriggered<T>() where T : ChoreSignal => TriggeredSignal as T;

    public ChoreSignalReply<T>? GetTriggeredReply<T>() where T : RequestBase => TriggeredSignal as ChoreSignalReply<T>;

    public override bool MoveNext() => (TriggeredSignal = signals.Find(static signal => signal.IsTriggered)) == null;
}
