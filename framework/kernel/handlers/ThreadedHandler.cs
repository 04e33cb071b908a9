namespace Quorin;

/// <summary>
/// A handler whose method runs on a worker thread while the dispatch goes on. Both use the same message object, so nobody may change it. To
/// answer, the method enqueues messages.
/// </summary>
public sealed class ThreadedHandler<T> : HandlerBase<Action<T>> where T : MessageCore
{
    public override bool Handle(MessageCore msg)
    {
        // Copy the delegate: when the work runs, this pooled object may already be another handler.
        var handler = Handler;
        GameSystem.DispatcherThreadPool.Handle(() => handler((T)msg), msg);
        return false;
    }

    public override string Dump() => $"{base.Dump()} / {Desc.Scheme}";
}
