namespace Quorin;

// Sends messages through the main loop. Other threads may call only the methods whose names begin with Enqueue.
public static partial class GameSystem
{
    public static bool Dispatch(MessageBase msg, object? filter = null) => Dispatcher.Dispatch(null, msg, filter);
    public static bool DispatchTo(object receiver, MessageBase msg, object? filter = null) => Dispatcher.Dispatch(receiver, msg, filter);

    public static bool Query(QueryBase query, object? filter = null) => Dispatcher.Query(null, query, filter);
    public static bool QueryTo(object receiver, QueryBase query, object? filter = null) => Dispatcher.Query(receiver, query, filter);

    public static bool Request(RequestBase req, object? replyAs = null, object? filter = null) => Dispatcher.Request(req, replyAs, filter);
    public static bool Request<T>(T req, Action<T>? replyHandler, object? filter = null) where T : RequestBase => Dispatcher.Request(req, replyHandler, filter);
    public static bool Reply(RequestBase req) => Dispatcher.Reply(req);

    public static void DelayedDispatch(float delay, MessageBase msg, object? filter = null) =>
        DelayedMessageQueue.EnqueueDispatch(delay, null, msg, filter);

    public static void DelayedDispatch(DateTime targetTime, MessageBase msg, object? filter = null) =>
        DelayedMessageQueue.EnqueueDispatch(targetTime, null, msg, filter);

    public static void DelayedRequest(float delay, RequestBase req, object? replyAs = null, object? filter = null) =>
        DelayedMessageQueue.EnqueueRequest(delay, req, replyAs, filter);

    public static void DelayedRequest(DateTime targetTime, RequestBase req, object? replyAs = null, object? filter = null) =>
        DelayedMessageQueue.EnqueueRequest(targetTime, req, replyAs, filter);

    public static void DelayedRequest<T>(float delay, T req, Action<T>? replyHandler, object? filter = null) where T : RequestBase =>
        DelayedMessageQueue.EnqueueRequestWithHandler(delay, req, replyHandler, filter);

    public static void DelayedRequest<T>(DateTime targetTime, T req, Action<T>? replyHandler, object? filter = null) where T : RequestBase =>
        DelayedMessageQueue.EnqueueRequestWithHandler(targetTime, req, replyHandler, filter);

    public static void DelayedReply(float delay, RequestBase req) => DelayedMessageQueue.EnqueueReply(delay, req);
    public static void DelayedReply(DateTime targetTime, RequestBase req) => DelayedMessageQueue.EnqueueReply(targetTime, req);

    public static void EnqueueDispatch(MessageBase msg, object? filter = null) => Queue.EnqueueDispatch(null, msg, filter);
    public static void EnqueueRequest(RequestBase req, object? replyAs = null, object? filter = null) => Queue.EnqueueRequest(req, replyAs, filter);
    public static void EnqueueReply(RequestBase reply) => Queue.EnqueueReply(reply);
}
