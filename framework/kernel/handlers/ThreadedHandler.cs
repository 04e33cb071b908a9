namespace Quorin;

/// <summary>
/// Runs its method on a worker thread while the dispatch goes on. Both then hold the same message: nobody changes it, and
/// the method talks back by enqueueing messages.
/// </summary>
public sealed class ThreadedHandler<T> : HandlerBase<Action<T>> where T : MessageCore
{
    public override bool Handle(MessageCore msg)
    {
        // The work takes the delegate along: by the time it runs, this object may serve somebody else.
        var handler = Handler;
        GameSystem.DispatcherThreadPool.Handle(() => handler((T)msg), msg);
        return false;
    }

    public override string Dump() => $"{base.Dump()} / {Desc.Scheme}";
}
