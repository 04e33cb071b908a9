namespace Quorin;

/// <summary>One end of a link between loops: relays the protocol's messages to the other end, and leads replies back.</summary>
sealed class LinkCurator(MessageBridge.Link link, Cord? curCord)
{
    readonly MessageBridge bridge = curCord.GetBridge();
    readonly Dispatcher dispatcher = curCord.GetDispatcher();
    readonly ChannelTracker tracker = new();

    /// <summary>False when there are too many links to tell their messages apart.</summary>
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

    /// <summary>A notification or a request of the other end.</summary>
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
        // One that came over this link and has been answered at once carries its stamp no longer.
        else if (request.FlagKind == DispatchKind.Request) bridge.Send(link, DispatchKind.Request, request, request.Filter, request.ReplyAs);
    }

    void ReplyHandler(RequestBase request)
    {
        if (!tracker.IsTracking(request)) return;
        if (tracker.EndOutTracking(request)) bridge.Send(link, DispatchKind.Reply, request);
        else EngineConsole.Error("LinkCurator.ReplyHandler(): No such request before: " + request);
    }
}
