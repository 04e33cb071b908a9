namespace Quorin;

/// <summary>Something that happens once and that chores wait for by yielding it. Yielded when it has already happened, it keeps nobody waiting.</summary>
public abstract class ChoreSignal(bool syncRequired = false, bool isSharable = false)
{
    volatile bool isTriggered;

    /// <summary>Happened, or cancelled.</summary>
    public bool IsTriggered => isTriggered;

    /// <summary>Nobody may count on it any more. Those who waited go on and can ask for this.</summary>
    public bool IsCanceled { get; private set; }

    /// <summary>May be triggered from another thread: chores go on in their scheduler's next update, never inside the trigger.</summary>
    public bool SyncRequired => syncRequired;

    /// <summary>Lives on when nobody waits for it any more. Others are cancelled with their last chore.</summary>
    public bool IsSharable => isSharable;

    /// <summary>The schedulers whose chores wait.</summary>
    internal event Action<ChoreSignal>? Raised;

    /// <summary>A list for <see cref="WaitFor.All{T}(List{T})"/> and <see cref="WaitFor.Any{T}(List{T})"/>.</summary>
    public static List<ChoreSignal> Container() => [];

    public static List<ChoreSignalReply<T>> ReplyContainer<T>() where T : RequestBase => [];

    public void Trigger()
    {
        if (!IsCanceled) Raise();
    }

    /// <summary>Kinds that listen somewhere stop that first.</summary>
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
        // A chore that is just about to wait, on another thread, either sees the flag or is seen here.
        Interlocked.MemoryBarrier();
        Raised?.Invoke(this);
    }
}
