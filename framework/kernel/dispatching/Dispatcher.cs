namespace Quorin;

/// <summary>
/// Sends messages to the handlers of exactly their class. A dispatcher belongs to one thread; other threads put their messages into the
/// queue of its loop.
/// </summary>
public sealed partial class Dispatcher
{
    static readonly HandlerDesc replyOnce = HandlerDesc.From(HandlerPriority.Default, kind: DispatchKind.Reply, once: true);

    readonly HandlerPool handlerPool = new();

    // Requests that wait for a reply, and who waits for them. There are only a few at a time.
    readonly List<OpenRequest> openRequests = [];
    readonly Queue<Action> afterDispatch = [];
    int dispatchDepth;

    public Dictionary<Type, IHandlerGroup> TypeToGroup { get; } = [];

    public void Cleanup()
    {
        TypeToGroup.Clear();
        openRequests.Clear();
        DebugCleanup();
    }

    /// <param name="receiver">The only object whose handlers get the message; null for all.</param>
    /// <returns>Whether a handler exists.</returns>
    public bool Dispatch(object? receiver, MessageCore msg, object? filter = null)
    {
        Send(receiver, msg, filter, DispatchKind.Dispatch, out var isHandled);
        return isHandled;
    }

    /// <summary>Sends a query; true when a handler has answered.</summary>
    public bool Query(object? receiver, QueryBase query, object? filter = null) =>
        Send(receiver, query, filter, DispatchKind.Dispatch, out _);

    /// <summary>Sends a request; its reply goes to the reply handlers of <paramref name="replyAs"/>.</summary>
    public bool Request(RequestBase req, object? replyAs, object? filter = null)
    {
        req.ReplyAs = replyAs;
        Send(null, req, filter, DispatchKind.Request, out var isHandled);
        return isHandled;
    }

    /// <summary>Sends a request. The handler runs once, when the reply comes, unless its owner is cleaned up before.</summary>
    public bool Request<T>(T req, Action<T>? replyHandler, object? filter = null) where T : RequestBase =>
        RequestWithHandler(req, replyHandler, filter);

    public bool RequestWithHandler(RequestBase req, Delegate? replyHandler, object? filter = null)
    {
        if (replyHandler == null) return Request(req, (object?)null, filter);

        req.ReplyAs = null;
        if (!AwaitReply(req, replyHandler)) return false;
        Send(null, req, filter, DispatchKind.Request, out var isHandled);
        if (!isHandled) Withdraw(req, new DelegateInfo(replyHandler));
        return isHandled;
    }

    public bool Reply(RequestBase req)
    {
        if (req.IsRequesterGone) return false;
        CloseRequest(req);
        Send(null, req, req.ReplyAs ?? req, DispatchKind.Reply, out var isHandled);
        return isHandled;
    }

    public bool CancelReplyHandler<T>(T req, Action<T> replyHandler) where T : RequestBase =>
        Withdraw(req, new DelegateInfo(replyHandler)) || Unregister(req.GetType(), replyHandler, req.ReplyAs ?? req, replyOnce);

    public bool CancelReplyHandlers<T>(T req) where T : RequestBase
    {
        CloseRequest(req);
        return TypeToGroup.TryGetValue(req.GetType(), out var group) && group.UnregisterAllByFilter(req.ReplyAs ?? req);
    }

    /// <summary>Registers a handler that runs once, when exactly this request is replied to in this loop.</summary>
    internal bool AwaitReply(RequestBase req, Delegate replyHandler)
    {
        var info = new DelegateInfo(replyHandler);
        if (!GetGroup(req.GetType()).Register(replyHandler, info, req, replyOnce)) return false;
        var owner = LifeStamp.OwnerOf(replyHandler);
        openRequests.Add(new OpenRequest(req, info, owner, new LifeStamp(owner)));
        return true;
    }

    /// <summary>Runs the action when no dispatch is running here any more, which may be at once.</summary>
    internal void AfterDispatch(Action action)
    {
        if (dispatchDepth == 0) action();
        else afterDispatch.Enqueue(action);
    }

    bool Send(object? receiver, MessageCore msg, object? filter, DispatchKind kind, out bool isHandled)
    {
        // Without handlers, the dispatcher is not started or has ended. A message must not make its thread the owner then.
        if (TypeToGroup.Count > 0) DebugCheckThreadAcess();
        msg.Filter = filter;
        msg.SetKindAndNotHandled(kind);
        isHandled = false;
        if (!TypeToGroup.TryGetValue(msg.GetType(), out var group)) return false;
        dispatchDepth++;
        try
        {
            return group.Handle(receiver, msg, out isHandled);
        }
        finally
        {
            dispatchDepth--;
            while (dispatchDepth == 0 && afterDispatch.TryDequeue(out var action)) action();
        }
    }

    IHandlerGroup GetGroup(Type messageType)
    {
        DebugCheckThreadAcess();
        if (!TypeToGroup.TryGetValue(messageType, out var group))
            TypeToGroup[messageType] = group = DispatcherRegistry.GetHandlerGroupCreator(messageType)(handlerPool);
        return group;
    }

    /// <summary>Ends the waiting for a reply. If the requester has been cleaned up since, its handler is removed and won't run.</summary>
    void CloseRequest(RequestBase req)
    {
        for (var i = openRequests.Count - 1; i >= 0; i--)
        {
            if (!ReferenceEquals(openRequests[i].Request, req)) continue;
            if (openRequests[i].OwnerLife.IsOver) WithdrawAt(i);
            else openRequests.RemoveAt(i);
        }
    }

    /// <summary>Removes the reply handlers of an object that is cleaned up: later replies would reach it in its next life.</summary>
    void WithdrawReplyHandlers(object owner)
    {
        for (var i = openRequests.Count - 1; i >= 0; i--)
            if (ReferenceEquals(openRequests[i].Owner, owner))
                WithdrawAt(i);
    }

    bool Withdraw(RequestBase req, DelegateInfo replyHandler)
    {
        for (var i = openRequests.Count - 1; i >= 0; i--)
            if (ReferenceEquals(openRequests[i].Request, req) && openRequests[i].ReplyHandler == replyHandler)
                return WithdrawAt(i);
        return false;
    }

    bool WithdrawAt(int index)
    {
        var open = openRequests[index];
        openRequests.RemoveAt(index);
        return Unregister(open.Request.GetType(), open.ReplyHandler, open.Request, replyOnce);
    }

    readonly record struct OpenRequest(RequestBase Request, DelegateInfo ReplyHandler, object? Owner, LifeStamp OwnerLife);
}
