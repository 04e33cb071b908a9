/*
 * Waits by polling a flag that a message signal sets. Kind registers a handler with the inner
 * signal at once, so a message can arrive before the wait is yielded. The signal's Raised event
 * sets Finished, and the chore learns of it at its next MoveNext. The time-out is tested there
 * too, not by a queued message. The generic classes register their kinds on construction and cast
 * the one message received.
 */
namespace Quorin;

/// <summary>
/// Like <see cref="ChoreSignalMessages"/>, but the chore goes on in the next update instead of inside the dispatch. If the chore is
/// cancelled, the handlers stay registered until a message comes.
/// </summary>
public class WaitForMessages : WaitForEnumerator
{
    readonly ChoreSignalMessages signal = new();
    /// <summary>
    /// A point in TimeEx.Time, or 0 for no time-out: Expire(2) at time 10 stores 12.
    /// </summary>
    float expireTime;

    public WaitForMessages() => signal.Raised += _ => Finished = true;

    public MessageCore? Message => signal.Received;

    public bool IsExpired { get; private set; }

    public void Kind<T>(object? filter = null, HandlerPriority priority = HandlerPriority.Default) where T : MessageCore => signal.Kind<T>(filter, priority);

    public void Kind<T>(object? filter, int priority) where T : MessageCore => signal.Kind<T>(filter, priority);

    /// <summary>Sets a time-out in seconds; 0 means none.</summary>
    public void Expire(float period) => expireTime = period == 0 ? 0 : TimeEx.Time + period;

    public override bool MoveNext()
    {
        // A message that came first wins even if the time is up as well, so IsExpired stays false.
        if (!Finished && expireTime > 0 && TimeEx.Time >= expireTime)
        {
            IsExpired = true;
            signal.Cancel();
        }
        return !Finished;
    }
}

public sealed class WaitForMessage<T> : WaitForMessages where T : MessageBase
{
    public WaitForMessage(object? filter = null, HandlerPriority priority = HandlerPriority.Default) => Kind<T>(filter, priority);

    public WaitForMessage(object? filter, int priority) => Kind<T>(filter, priority);

    public T? Msg => Message as T;
}

public sealed class WaitForMessages<T1, T2> : WaitForMessages where T1 : MessageBase where T2 : MessageBase
{
    public WaitForMessages(object? filter1 = null, object? filter2 = null)
    {
        Kind<T1>(filter1);
        Kind<T2>(filter2);
    }

    /// <summary>
    /// Both properties can be non-null if one class derives from the other.
    /// </summary>
    public T1? Msg1 => Message as T1;
    public T2? Msg2 => Message as T2;
}

public sealed class WaitForMessages<T1, T2, T3> : WaitForMessages where T1 : MessageBase where T2 : MessageBase where T3 : MessageBase
{
    public WaitForMessages(object? filter1 = null, object? filter2 = null, object? filter3 = null)
    {
        Kind<T1>(filter1);
        Kind<T2>(filter2);
        Kind<T3>(filter3);
    }

    public T1? Msg1 => Message as T1;
    public T2? Msg2 => Message as T2;
    public T3? Msg3 => Message as T3;
}
