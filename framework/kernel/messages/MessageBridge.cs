/*
 * Sends on the loop's thread what other threads have put into its queue. Initialize must come
 * first, as it sets the dispatcher; after that, each Update takes the queued entries, skips late
 * ones and passes the rest on by their kind.
 */
namespace Quorin;

/// <summary>Brings messages of other threads into a loop: what was queued before a pass is dispatched in it.</summary>
public class MessageBridge
{
    Dispatcher dispatcher = null!;

    public MessageBridgeQueue Queue { get; } = new();

    public void Initialize(Cord? cord)
    {
        // Whatever was queued before this call is lost.
        Queue.Clear();
        dispatcher = cord.GetDispatcher();
    }

    public void Update()
    {
        foreach (var entry in Queue.BeginDequeue())
            if (!entry.IsLate)
                Dispatch(entry);
        // Only after the loop, because this blanks the entries.
        Queue.EndDequeue();
    }

    public void Cleanup() => Queue.Clear();

    void Dispatch(MessageBridgeQueue.Entry entry)
    {
        switch (entry.Kind)
        {
            case DispatchKind.Request:
                dispatcher.Request((RequestBase)entry.Message, entry.ReplyAs, entry.Filter);
                break;
            case DispatchKind.Reply:
                dispatcher.Reply((RequestBase)entry.Message);
                break;
            default:
                dispatcher.Dispatch(entry.Receiver, entry.Message, entry.Filter);
                break;
        }
    }
}
