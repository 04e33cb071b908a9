namespace Quorin;

/// <summary>
/// A handler whose method runs on a worker thread while the dispatch goes on. Both use the same message object, so nobody may change it. To
/// answer, the method enqueues messages. A request whose method throws is answered without success.
/// </summary>
public sealed class ThreadedHandler<T> : HandlerBase<Action<T>> where T : MessageCore
{
    public override bool Handle(MessageCore msg)
    {
        // Copy the delegate: when the work runs, this pooled object may already be another handler.
        var handler = Handler;
        var requestersLoop = msg is RequestBase ? Cord.GetCurrentQueue() : null;
        GameSystem.DispatcherThreadPool.Handle(() =>
        {
            try
            {
                handler((T)msg);
            }
            catch when (msg is RequestBase request)
            {
                // Only the requester's own thread can tell whether somebody else has answered meanwhile.
                requestersLoop!.EnqueueDispatch(null, new DPCModule.Dpc_Internal { Procedure = request.ReplyUnlessReplied }, null);
                throw;
            }
        }, msg);
        return false;
    }

    public override string Dump() => $"{base.Dump()} / {Desc.Scheme}";
}
