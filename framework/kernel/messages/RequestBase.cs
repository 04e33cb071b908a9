namespace Quorin;

/// <summary>
/// A request. Whoever handles it answers by <see cref="Reply"/>, at once or later, and the requester gets this very object back.
/// It is sent by the operations of <see cref="RequestExtMethod"/>.
/// </summary>
public abstract class RequestBase : MessageCore
{
    LifeStamp replyAsLife;

    /// <summary>To whom the reply is addressed; none: to the request itself.</summary>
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

    /// <summary>For a handler that has thrown: without a reply, whoever asked would wait for ever.</summary>
    internal void ReplyUnlessReplied()
    {
        if (FlagKind != DispatchKind.Request) return;
        FlagSuccess = false;
        Cord.Reply(this);
    }

    public void DelayedReply(float delay) => DelayedQueue.EnqueueReply(delay, this);
    public void DelayedReply(DateTime targetTime) => DelayedQueue.EnqueueReply(targetTime, this);

    /// <summary>From any thread; replied in the main loop's next pass.</summary>
    public void EnqueueReply() => Queue.EnqueueReply(this);
}
