namespace Quorin;

/// <summary>One end of a link between two loops: passes the protocol's messages to the other end, and leads replies back.</summary>
sealed class LinkCurator(MessageBridge.Link link, Cord? curCord)
{
    readonly MessageBridge bridge = curCord.GetBridge();
    readonly Dispatcher dispatcher = curCord.GetDispatcher();
    readonly ChannelTracker tracker = new();

    /// <summary>Opens this end; false when there are too many links already.</summary>
    public bool Initialize()
    {
        if (!tracker.Initialize()) return false;
        foreach (var (type, handler, filter, kind) in Handlers()) dispatcher.Register(type, handler, filter, kind: kind);
        return true;
    }

    public void Cleanup()
    {
        foreach (var (type, handler, filter, kind) in Handlers()) dispatcher.Unregister(type, handler, filter, kind: kind);
        dispatcher.AfterDispatch(() =>
        {
            tracker.ReplyOutRequestsByChannelClosed(link.GetCounterCord(curCord).GetQueue());
            tracker.Cleanup();
        });
    }

    /// <summary>Dispatches a notification or a request from the other end.</summary>
    public void Dispatch(MessageBridgeQueue.Entry entry)
    {
        if (entry.Message is RequestBase request)
        {
            tracker.BeginOutTracking(request);
            dispatcher.Request(request, replyAs: this, entry.Filter);
            return;
        }
        entry.Message.FlagTrackerId = tracker.Id;
        dispatcher.Dispatch(null, entry.Message, entry.Filter);
    }

    IEnumerable<(Type Type, Delegate Handler, object? Filter, DispatchKind Kind)> Handlers()
    {
        var own = curCord == link.Client ? MessageDirection.ToClient : MessageDirection.ToServer;
        foreach (var entry in link.Protocol.IdToEntry.Values)
        {
            var filter = entry.IsOverrideFilter ? link.ProtocolFilter : entry.Filter;
            if ((entry.Direction & own) != 0) yield return (entry.Type, Relay, filter, entry.IsRequest ? DispatchKind.Request : DispatchKind.Dispatch);
            if (entry.IsRequest && (entry.Direction & own.ToOpposite()) != 0) yield return (entry.Type, ReplyHandler, this, DispatchKind.Reply);
        }
    }

    void Relay(MessageCore message)
    {
        if (tracker.IsTracking(message)) return;
        if (message is not RequestBase request) bridge.Send(link, DispatchKind.Dispatch, message, message.Filter);
        // A request that came over this link and was answered at once has lost its stamp, but it is a reply by now.
        else if (request.FlagKind == DispatchKind.Request) bridge.Send(link, DispatchKind.Request, request, request.Filter, request.ReplyAs);
    }

    void ReplyHandler(RequestBase request)
    {
        if (!tracker.IsTracking(request)) return;
        if (tracker.EndOutTracking(request)) bridge.Send(link, DispatchKind.Reply, request);
        else EngineConsole.Error("LinkCurator.ReplyHandler(): No such request before: " + request);
    }
}
