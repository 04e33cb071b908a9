namespace Quorin;

/// <summary>
/// Sends requests. Both forms stand here together: as a member, the form that takes an object would swallow
/// every handler without a word.
/// </summary>
public static class RequestExtMethod
{
    /// <summary>The handler runs once, when the reply comes. True when somebody handles the request.</summary>
    public static bool Request<T>(this T request, Action<T>? replyHandler, object? filter = null) where T : RequestBase =>
        MessageCore.Dispatcher.Request(request, replyHandler, filter);

    /// <summary>The reply reaches the reply handlers that <paramref name="replyAs"/> declared for itself.</summary>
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
