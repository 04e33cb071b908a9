namespace Quorin;

/// <summary>An event that happens once. A chore that yields it waits for the event, or goes on at once if it has happened.</summary>
public abstract class ChoreSignal(bool syncRequired = false, bool isSharable = false)
{
    volatile bool isTriggered;

    /// <summary>True once the event has happened or the signal was cancelled.</summary>
    public bool IsTriggered => isTriggered;

    /// <summary>True when the event can no longer happen. Chores that waited for it go on and can check this.</summary>
    public bool IsCanceled { get; private set; }

    /// <summary>Whether another thread may trigger the signal; waiting chores then go on in the next update, not at once.</summary>
    public bool SyncRequired => syncRequired;

    /// <summary>Whether the signal stays alive without waiting chores. Others are cancelled when their last chore is.</summary>
    public bool IsSharable => isSharable;

    /// <summary>Raised when the signal is triggered or cancelled; schedulers listen here for their waiting chores.</summary>
    internal event Action<ChoreSignal>? Raised;

    /// <summary>Creates a list to fill and pass to <see cref="WaitFor.All{T}(List{T})"/> or <c>WaitFor.Any</c>.</summary>
    public static List<ChoreSignal> Container() => [];

    public static List<ChoreSignalReply<T>> ReplyContainer<T>() where T : RequestBase => [];

    public void Trigger()
    {
        if (!IsCanceled) Raise();
    }

    /// <summary>Wakes all waiting chores although the event has not happened. A signal that listens to something stops doing so.</summary>
    public virtual void Cancel()
    {
        IsCanceled = true;
        Raise();
    }

    internal void CancelIfAbandoned()
    {
        if (!isSharable && !isTriggered && Raised == null) Cancel();
    }

    void Raise()
    {
        isTriggered = true;
        // A chore on another thread that is about to wait must either see the flag or be among the listeners.
        Interlocked.MemoryBarrier();
        Raised?.Invoke(this);
    }
}
