namespace Quorin;

/// <summary>
/// Sends requests. These are extension methods for a reason: if the overload with an object were a member, the compiler would prefer it for
/// every handler, too.
/// </summary>
public static class RequestExtMethod
{
    /// <summary>Sends the request; true when somebody handles it. The handler runs once, when the reply comes.</summary>
    public static bool Request<T>(this T request, Action<T>? replyHandler, object? filter = null) where T : RequestBase =>
        MessageCore.Dispatcher.Request(request, replyHandler, filter);

    /// <summary>Sends the request; its reply goes to the reply handlers that <paramref name="replyAs"/> declares.</summary>
    public static bool Request(this RequestBase request, object? replyAs = null, object? filter = null) =>
        MessageCore.Dispatcher.Request(request, replyAs, filter);

    public static void DelayedRequest<T>(this T request, float delay, Action<T>? replyHandler, object? filter = null) where T : RequestBase =>
        MessageCore.DelayedQueue.EnqueueRequestWithHandler(delay, request, replyHandler, filter);

    public static void DelayedRequest<T>(this T request, DateTime targetTime, Action<T>? replyHandler, object? filter = null) where T : RequestBase =>
        MessageCore.DelayedQueue.EnqueueRequestWithHandler(targetTime, request, replyHandler, filter);

    public static void DelayedRequest(this RequestBase request, float delay, object? replyAs = null, object? filter = null) =>
        MessageCore.DelayedQueue.EnqueueRequest(delay, request, replyAs, filter);

    public static void DelayedRequest(this RequestBase request, DateTime targetTime, object? replyAs = null, object? filter = null) =>
        MessageCore.DelayedQueue.EnqueueRequest(targetTime, request, replyAs, filter);
}
