namespace Quorin;

/// <summary>
/// A request. Its handler answers by <see cref="Reply"/>, at once or later, and the requester gets this same object back. The methods that
/// send it are in <see cref="RequestExtMethod"/>.
/// </summary>
public abstract class RequestBase : MessageCore
{
    LifeStamp replyAsLife;

    /// <summary>The object whose reply handlers get the reply. When null, the reply handlers of this very request get it.</summary>
    public object? ReplyAs
    {
        get;
        set
        {
            field = value;
            replyAsLife = new LifeStamp(value);
        }
    }

    internal bool IsRequesterGone => replyAsLife.IsOver;

    public bool Reply() => Dispatcher.Reply(this);

    /// <summary>Replies for a handler that has thrown: otherwise the requester would wait for ever.</summary>
    internal void ReplyUnlessReplied()
    {
        if (FlagKind != DispatchKind.Request) return;
        FlagSuccess = false;
        Cord.Reply(this);
    }

    public void DelayedReply(float delay) => DelayedQueue.EnqueueReply(delay, this);
    public void DelayedReply(DateTime targetTime) => DelayedQueue.EnqueueReply(targetTime, this);

    /// <summary>Replies in the main loop's next pass. Any thread may call this.</summary>
    public void EnqueueReply() => Queue.EnqueueReply(this);
}
