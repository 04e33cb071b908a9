namespace Quorin;

/// <summary>Until every signal has triggered; a cancelled one counts.</summary>
public sealed class WaitForAll<TSignal>(List<TSignal> signals) : WaitForEnumerator where TSignal : ChoreSignal
{
    public List<TSignal> Signals => signals;

    public override bool MoveNext() => signals.Exists(static signal => !signal.IsTriggered);
}

/// <summary>Until one signal has triggered; of several the first in the list.</summary>
public sealed class WaitForAny<TSignal>(List<TSignal> signals) : WaitForEnumerator where TSignal : ChoreSignal
{
    public List<TSignal> Signals => signals;

    public TSignal? TriggeredSignal { get; private set; }

    public T? GetTriggered<T>() where T : ChoreSignal => TriggeredSignal as T;

    public ChoreSignalReply<T>? GetTriggeredReply<T>() where T : RequestBase => TriggeredSignal as ChoreSignalReply<T>;

    public override bool MoveNext() => (TriggeredSignal = signals.Find(static signal => signal.IsTriggered)) == null;
}
