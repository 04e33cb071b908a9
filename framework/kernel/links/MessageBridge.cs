namespace Quorin;

/// <summary>
/// Brings messages from other threads into a loop: each pass dispatches what was queued before it. A <see cref="Link"/> between two bridges
/// passes on the messages of a protocol by itself.
/// </summary>
public partial class MessageBridge
{
    Cord? curCord;
    Dispatcher dispatcher = null!;
    volatile bool stopCommanded;

    public MessageBridge() => sendParcels = SendParcels;

    public MessageBridgeQueue Queue { get; } = new();

    public void Initialize(Cord? cord)
    {
        Queue.Open();
        curCord = cord;
        stopCommanded = false;
        dispatcher = cord.GetDispatcher();
        dispatcher.RegisterMethods(this);
    }

    public void Update()
    {
        foreach (var entry in Queue.BeginDequeue())
        {
            if (stopCommanded) Drop(entry);
            else if (!entry.IsLate) Dispatch(entry);
        }
        Queue.EndDequeue();
    }

    public void Cleanup()
    {
        DisconnectAll();
        foreach (var entry in Queue.Close()) Drop(entry);
        dispatcher.UnregisterMethods(this);
        curCord = null;
    }

    /// <summary>Stops dispatching queued messages. Any thread may call this.</summary>
    internal void Stop() => stopCommanded = true;

    [Handler]
    void Handler(Cord.StopCall msg) => Stop();

    void Dispatch(MessageBridgeQueue.Entry entry)
    {
        // A reply does not need the link: it arrives even if that is closed.
        if (entry.Kind == DispatchKind.Reply) dispatcher.Reply((RequestBase)entry.Message);
        else if (entry.Link != null && entry.Message is not LinkNews) DispatchLinked(entry, entry.Link);
        else if (entry.Kind == DispatchKind.Request) dispatcher.Request((RequestBase)entry.Message, entry.ReplyAs, entry.Filter);
        else dispatcher.Dispatch(entry.Receiver, entry.Message, entry.Filter);
    }
}
