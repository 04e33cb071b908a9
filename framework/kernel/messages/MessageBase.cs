namespace Quorin;

/// <summary>A notification for any number of handlers, without an answer. Sending it at once returns whether there is a handler.</summary>
public abstract class MessageBase : MessageCore
{
    public bool Dispatch(object? filter = null) => Dispatcher.Dispatch(null, this, filter);

    /// <summary>Sends the message only to the receiver's own handlers.</summary>
    public bool DispatchTo(object receiver, object? filter = null) => Dispatcher.Dispatch(receiver, this, filter);

    public void DelayedDispatch(float delay, object? filter = null) => DelayedQueue.EnqueueDispatch(delay, null, this, filter);
    public void DelayedDispatch(DateTime targetTime, object? filter = null) => DelayedQueue.EnqueueDispatch(targetTime, null, this, filter);
    public void DelayedDispatchTo(float delay, object receiver, object? filter = null) => DelayedQueue.EnqueueDispatch(delay, receiver, this, filter);
    public void DelayedDispatchTo(DateTime targetTime, object receiver, object? filter = null) => DelayedQueue.EnqueueDispatch(targetTime, receiver, this, filter);

    /// <summary>Sends the message in the main loop's next pass. Any thread may call this.</summary>
    public void EnqueueDispatch(object? filter = null) => Queue.EnqueueDispatch(null, this, filter);
    public void EnqueueDispatchTo(object receiver, object? filter = null) => Queue.EnqueueDispatch(receiver, this, filter);
}
