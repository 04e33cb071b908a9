namespace Quorin;

/// <summary>A worker thread with a loop of its own. There is none yet: every thread counts as part of the main loop.</summary>
public abstract class Cord
{
    /// <summary>The cord of the calling thread, none on the main thread.</summary>
    public static Cord? Current => null;

    public static Dispatcher GetCurrentDispatcher() => Current.GetDispatcher();
    public static DelayedMessageQueue GetCurrentDelayedQueue() => Current.GetDelayedQueue();
    public static MessageBridgeQueue GetCurrentQueue() => Current.GetQueue();

    /// <summary>Through the calling thread's own loop, as code that may run on any has to.</summary>
    public static bool Dispatch(MessageBase message, object? filter = null) => GetCurrentDispatcher().Dispatch(null, message, filter);
    public static void DelayedDispatch(float delay, MessageBase message, object? filter = null) =>
        GetCurrentDelayedQueue().EnqueueDispatch(delay, null, message, filter);
}
