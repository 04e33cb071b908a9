using System.Diagnostics;

namespace Quorin;

/// <summary>
/// Routes messages to the handlers of exactly their class. Belongs to one thread; others hand their messages over through
/// the loop's queue.
/// </summary>
public sealed partial class Dispatcher
{
    static readonly HandlerDesc replyOnce = HandlerDesc.From(HandlerPriority.Default, kind: DispatchKind.Reply, once: true);

    readonly HandlerPool handlerPool = new();

    // Requests that wait for a reply, with whoever asked; few at a time.
    readonly List<(object Owner, RequestBase Request)> openRequests = [];
    int accessThreadId;

    public Dictionary<Type, IHandlerGroup> TypeToGroup { get; } = [];

    public void Cleanup()
    {
        TypeToGroup.Clear();
        openRequests.Clear();
        accessThreadId = 0;
    }

    /// <param name="receiver">Reaches only this object's own handlers; none: all.</param>
    /// <returns>Whether a handler exists.</returns>
    public bool Dispatch(object? receiver, MessageCore msg, object? filter = null)
    {
        Send(receiver, msg, filter, DispatchKind.Dispatch, out var isHandled);
        return isHandled;
    }

    /// <summary>True when a handler answered.</summary>
    public bool Query(object? receiver, QueryBase query, object? filter = null) =>
        Send(receiver, query, filter, DispatchKind.Dispatch, out _);

    /// <summary>The reply goes to the reply handlers of <paramref name="replyAs"/>.</summary>
    public bool Request(RequestBase req, object? replyAs, object? filter = null)
    {
        req.ReplyAs = replyAs;
        Send(null, req, filter, DispatchKind.Request, out var isHandled);
        return isHandled;
    }

    /// <summary>The handler runs once, when the reply comes, unless its owner is cleaned up before.</summary>
    public bool Request<T>(T req, Action<T>? replyHandler, object? filter = null) where T : RequestBase =>
        RequestWithHandler(req, replyHandler, filter);

    public bool RequestWithHandler(RequestBase req, Delegate? replyHandler, object? filter = null)
    {
        if (replyHandler == null) return Request(req, (object?)null, filter);

        req.ReplyAs = null;
        var info = new DelegateInfo(replyHandler);
        if (!GetGroup(req.GetType()).Register(replyHandler, info, req, replyOnce)) return false;
        var owner = LifeStamp.OwnerOf(replyHandler);
        if (owner != null) openRequests.Add((owner, req));

        Send(null, req, filter, DispatchKind.Request, out var isHandled);
        if (!isHandled)
        {
            GetGroup(req.GetType()).Unregister(info, req, replyOnce);
            ForgetRequest(req);
        }
        return isHandled;
    }

    public bool Reply(RequestBase req)
    {
        if (req.IsRequesterGone) return false;
        ForgetRequest(req);
        Send(null, req, req.ReplyAs ?? req, DispatchKind.Reply, out var isHandled);
        return isHandled;
    }

    public bool CancelReplyHandler<T>(T req, Action<T> replyHandler) where T : RequestBase
    {
        ForgetRequest(req);
        return Unregister(req.GetType(), replyHandler, req.ReplyAs ?? req, replyOnce);
    }

    public bool CancelReplyHandlers<T>(T req) where T : RequestBase
    {
        ForgetRequest(req);
        return TypeToGroup.TryGetValue(req.GetType(), out var group) && group.UnregisterAllByFilter(req.ReplyAs ?? req);
    }

    bool Send(object? receiver, MessageCore msg, object? filter, DispatchKind kind, out bool isHandled)
    {
        DebugCheckThreadAccess();
        msg.Filter = filter;
        msg.SetKindAndNotHandled(kind);
        if (TypeToGroup.TryGetValue(msg.GetType(), out var group)) return group.Handle(receiver, msg, out isHandled);
        isHandled = false;
        return false;
    }

    IHandlerGroup GetGroup(Type messageType)
    {
        DebugCheckThreadAccess();
        if (!TypeToGroup.TryGetValue(messageType, out var group))
            TypeToGroup[messageType] = group = DispatcherRegistry.GetHandlerGroupCreator(messageType)(handlerPool);
        return group;
    }

    void ForgetRequest(RequestBase req)
    {
        for (var i = openRequests.Count - 1; i >= 0; i--)
            if (ReferenceEquals(openRequests[i].Request, req))
                openRequests.RemoveAt(i);
    }

    /// <summary>Replies that come after an object's clean-up would reach it in its next life.</summary>
    void WithdrawReplyHandlers(object owner)
    {
        for (var i = openRequests.Count - 1; i >= 0; i--)
        {
            var (requester, req) = openRequests[i];
            if (!ReferenceEquals(requester, owner)) continue;
            openRequests.RemoveAt(i);
            TypeToGroup[req.GetType()].UnregisterAllByFilter(req);
        }
    }

    [Conditional("DEBUG")]
    void DebugCheckThreadAccess()
    {
        var caller = Environment.CurrentManagedThreadId;
        if (accessThreadId == 0) accessThreadId = caller;
        if (accessThreadId != caller)
            throw new InvalidOperationException($"Multiple threads accessed same dispatcher: {accessThreadId} / {caller}");
    }
}
