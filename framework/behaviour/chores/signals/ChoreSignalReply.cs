namespace Quorin;

/// <summary>Sends a request and triggers when it is answered; the request then holds the answer. Cancelled if nobody handles it.</summary>
public sealed class ChoreSignalReply<T> : ChoreSignal where T : RequestBase
{
    readonly Dispatcher dispatcher = Cord.GetCurrentDispatcher();

    public ChoreSignalReply(T request, object? filter = null)
    {
        Req = request;
        if (!dispatcher.Request(request, ReplyHandler, filter)) Cancel();
    }

    public T Req { get; }

    public override void Cancel()
    {
        dispatcher.CancelReplyHandler(Req, ReplyHandler);
        base.Cancel();
    }

    void ReplyHandler(T request) => Trigger();
}

/// <summary>Triggers when a request is answered. It does not send the request: the caller does.</summary>
public sealed class ChoreSignalOnlyReply<T> : ChoreSignal where T : RequestBase
{
    readonly Dispatcher dispatcher = Cord.GetCurrentDispatcher();
    readonly object filter;
    readonly HandlerDesc desc;

    public ChoreSignalOnlyReply(T request, HandlerPriority priority = HandlerPriority.Default) : this(request, (int)priority) { }

    public ChoreSignalOnlyReply(T request, int priority)
    {
        Req = request;
        filter = request.ReplyAs ?? request;
        desc = HandlerDesc.From(priority, kind: DispatchKind.Reply, once: true);
        dispatcher.RegisterHandler<T>(ReplyHandler, filter, desc);
    }

    public T Req { get; }

    public override void Cancel()
    {
        dispatcher.UnregisterHandler<T>(ReplyHandler, filter, desc);
        base.Cancel();
    }

    void ReplyHandler(T request) => Trigger();
}
