namespace Quorin;

// Sends messages in the calling thread's own loop, or to the queue of another one. A null cord means the main loop.
public partial class Cord
{
    public static Dispatcher GetCurrentDispatcher() => Current.GetDispatcher();
    public static DelayedMessageQueue GetCurrentDelayedQueue() => Current.GetDelayedQueue();
    public static MessageBridgeQueue GetCurrentQueue() => Current.GetQueue();
    public static MessageBridge GetCurrentBridge() => Current.GetBridge();
    public static ChannelMaster GetCurrentChannelMaster() => Current.GetChannelMaster();

    public static bool Dispatch(MessageBase message, object? filter = null) => GetCurrentDispatcher().Dispatch(null, message, filter);

    public static void DelayedDispatch(float delay, MessageBase message, object? filter = null) =>
        GetCurrentDelayedQueue().EnqueueDispatch(delay, null, message, filter);

    public static bool Request(RequestBase request, object? replyAs = null, object? filter = null) =>
        GetCurrentDispatcher().Request(request, replyAs, filter);

    public static bool Request<T>(T request, Action<T>? replyHandler, object? filter = null) where T : RequestBase =>
        GetCurrentDispatcher().Request(request, replyHandler, filter);

    public static bool Reply(RequestBase request) => GetCurrentDispatcher().Reply(request);

    public static void EnqueueDispatch(MessageBase message, object? filter = null) => DispatchTo(Current, message, filter);
    public static void EnqueueRequest(RequestBase request, object? replyAs = null, object? filter = null) => RequestTo(Current, request, replyAs, filter);
    public static void EnqueueReply(RequestBase request) => ReplyTo(Current, request);

    /// <summary>Sends a message to another thread's loop. It belongs to that thread from now on, so don't touch it any more.</summary>
    public static void DispatchTo(Cord? cord, MessageBase message, object? filter = null) => cord.GetQueue().EnqueueDispatch(null, message, filter);

    public static void RequestTo(Cord? cord, RequestBase request, object? replyAs = null, object? filter = null) =>
        cord.GetQueue().EnqueueRequest(request, replyAs, filter);

    /// <summary>Sends a request to another loop. When the other side replies, the handler runs once in the caller's loop.</summary>
    public static void RequestTo<T>(Cord? cord, T request, Action<T>? replyHandler, object? filter = null) where T : RequestBase
    {
        if (replyHandler != null) GetCurrentDispatcher().AwaitReply(request, replyHandler);
        cord.GetQueue().EnqueueRequest(request, replyAs: null, filter);
    }

    public static void ReplyTo(Cord? cord, RequestBase request) => cord.GetQueue().EnqueueReply(request);

    public static void DispatchTo(int cordId, MessageBase message, object? filter = null)
    {
        if (Find(cordId, "QueueTo") is { } cord) DispatchTo(cord, message, filter);
    }

    public static void RequestTo(int cordId, RequestBase request, object? replyAs = null, object? filter = null)
    {
        if (Find(cordId, "RequestTo") is { } cord) RequestTo(cord, request, replyAs, filter);
    }

    public static void RequestTo<T>(int cordId, T request, Action<T>? replyHandler, object? filter = null) where T : RequestBase
    {
        if (Find(cordId, "RequestTo") is { } cord) RequestTo(cord, request, replyHandler, filter);
    }

    public static void ReplyTo(int cordId, RequestBase request)
    {
        if (Find(cordId, "ReplyTo") is { } cord) ReplyTo(cord, request);
    }

    static Cord? Find(int cordId, string operation)
    {
        if (!GameSystem.CordPack.TryGet(cordId, out var cord)) EngineConsole.Error($"CordPack.{operation}(): No such Id: {cordId}");
        return cord;
    }
}
