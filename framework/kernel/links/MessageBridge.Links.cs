namespace Quorin;

public partial class MessageBridge
{
    readonly List<Link> links = [];
    readonly Dictionary<Link, LinkCurator> linkToCurator = [];

    // Messages for other threads. They wait for the end of the dispatch, because the other thread may change them at once.
    readonly List<Parcel> parcels = [];
    readonly Action sendParcels;

    readonly record struct Parcel(Link Link, DispatchKind Kind, MessageCore Message, object? Filter, object? ReplyAs);

    /// <summary>Opens the link in the next pass of this bridge's loop, which must be one of its ends. Any thread may call this.</summary>
    public void Connect(Link link) => Enqueue<ConnectCall>(link);

    /// <summary>Closes the link in the next pass of this bridge's loop. Any thread may call this.</summary>
    public void Disconnect(Link link) => Enqueue<DisconnectCall>(link);

    /// <summary>Closes all links at once. Only for the loop's own thread.</summary>
    public void DisconnectAll()
    {
        while (links.Count > 0) DoDisconnect(links[0]);
    }

    /// <summary>Sends a message to the other end when the running dispatch of this loop has ended.</summary>
    internal void Send(Link link, DispatchKind kind, MessageCore message, object? filter = null, object? replyAs = null)
    {
        parcels.Add(new Parcel(link, kind, message, filter, replyAs));
        if (parcels.Count == 1) dispatcher.AfterDispatch(sendParcels);
    }

    void SendParcels()
    {
        foreach (var (link, kind, message, filter, replyAs) in parcels)
            if (!link.GetCounterCord(curCord).GetQueue().EnqueueLinked(link, kind, message, filter, replyAs))
                TurnAway(link, kind, message, sender: curCord);
        parcels.Clear();
    }

    void Enqueue<TCall>(Link link) where TCall : LinkCall, new()
    {
        var call = new TCall { Client = link.Client, Server = link.Server, Protocol = link.Protocol, ProtocolFilter = link.ProtocolFilter };
        Queue.EnqueueDispatch(null, call, null);
    }

    [Handler]
    void Handler(ConnectCall msg)
    {
        if (msg.Client == msg.Server) EngineConsole.Error("MessageBridge.Handler(): Client and Server are same.");
        else if (curCord != msg.Client && curCord != msg.Server)
            EngineConsole.Error("MessageBridge.Handler(): One of client/server should be current cord.");
        else DoConnect(msg.ToLink(initiator: curCord));
    }

    [Handler]
    void Handler(Prepared msg)
    {
        var link = msg.Link;
        if (link.Initiator != curCord && !DoConnect(link)) TurnAway(link, DispatchKind.Dispatch, msg, sender: link.Initiator);
        if (linkToCurator.ContainsKey(link)) dispatcher.Dispatch(null, new Opened { Link = link });
    }

    [Handler]
    void Handler(DisconnectCall msg)
    {
        var key = msg.ToLink(initiator: curCord);
        if (FindInstalled(key) is { } link) DoDisconnect(link);
        else EngineConsole.Error("MessageBridge.DoDisconnect(): No such connection: " + key);
    }

    [Handler]
    void Handler(Closing msg)
    {
        if (msg.Sender == this) return;
        if (links.Contains(msg.Link)) DoDisconnect(msg.Link);
        else if (!msg.Link.IsClosed) EngineConsole.Error("MessageBridge.Handler(): No such link.");
    }

    Link? FindInstalled(Link key) => links.Find(installed => installed.IsSame(key));

    bool DoConnect(Link link)
    {
        if (FindInstalled(link) != null)
        {
            EngineConsole.Error("MessageBridge.DoConnect(): Connection already exist: " + link);
            return false;
        }
        var curator = new LinkCurator(link, curCord);
        if (!curator.Initialize()) return false;
        links.Add(link);
        linkToCurator.Add(link, curator);
        Send(link, DispatchKind.Dispatch, new Prepared { Link = link });
        return true;
    }

    /// <summary>Closes a link. Handlers of <see cref="Closing"/> may still send a last message over it.</summary>
    void DoDisconnect(Link link)
    {
        links.Remove(link);
        link.IsClosed = true;
        var closing = new Closing { Sender = this, Link = link };
        dispatcher.Dispatch(null, closing);
        linkToCurator[link].Cleanup();
        linkToCurator.Remove(link);
        Send(link, DispatchKind.Dispatch, closing);
    }

    void DispatchLinked(MessageBridgeQueue.Entry entry, Link link)
    {
        if (linkToCurator.TryGetValue(link, out var curator))
        {
            curator.Dispatch(entry);
            return;
        }
        if (!link.IsClosed) EngineConsole.Error("MessageBridge.DispatchQueue(): No such link.");
        Drop(entry);
    }

    void Drop(MessageBridgeQueue.Entry entry)
    {
        if (entry.Link is { } link) TurnAway(link, entry.Kind, entry.Message, sender: link.GetCounterCord(curCord));
    }

    /// <summary>Deals with a message that will never be handled: if somebody waits for its answer, they are told so.</summary>
    static void TurnAway(Link link, DispatchKind kind, MessageCore message, Cord? sender)
    {
        if (kind == DispatchKind.Request)
        {
            message.SetChannelClosed();
            Cord.ReplyTo(sender, (RequestBase)message);
        }
        else if (message is Prepared)
        {
            link.IsClosed = true;
            Cord.DispatchTo(sender, new Closing { Sender = link.GetCounterCord(sender).GetBridge(), Link = link });
        }
    }
}
