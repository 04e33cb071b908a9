namespace Quorin;

/// <summary>
/// Connects a channel with the dispatcher of its loop. Once both ends agree on the protocol, it sends the loop's messages through the
/// channel and dispatches those that arrive. A <see cref="TokenFilter"/> leads each answer back to its request.
/// </summary>
public sealed class ChannelGate
{
    /// <summary>Requests that were sent through the channel and wait for their answers.</summary>
    readonly Dictionary<TokenFilter, RequestEntry> tokenToEntry = [];

    /// <summary>Requests that came through the channel and wait for an answer from this end.</summary>
    readonly Dictionary<RequestBase, RequestEntry> reqToEntry = [];
    readonly TokenFilterBag tokenBag = new();

    /// <summary>The message that came through the channel and is being dispatched: it must not be sent back in the same kind.</summary>
    (MessageCore? Message, DispatchKind Kind) received;

    readonly record struct RequestEntry(RequestBase Req, object? OriginalFilter, TokenFilter? Token);

    /// <summary>Sent when the version check has ended, with the channel's name as filter.</summary>
    public class Activated : MessageBase
    {
        public bool Success;
        public IChannel Channel = null!;
    }

    /// <summary>Sent before the channel is disconnected from the dispatcher, with the channel's name as filter.</summary>
    public class Deactivating : MessageBase
    {
        public IChannel Channel = null!;
    }

    public MessageProtocol Protocol { get; private set; } = null!;
    public MessageDirection Direction { get; private set; }
    public MessageDirection CounterDirection { get; private set; }
    public IChannel? Channel { get; private set; }

    /// <summary>True once the version check has passed.</summary>
    public bool IsActivated { get; private set; }

    /// <summary>Whether a packet that can't be read closes the channel. If not, it is only logged.</summary>
    public bool ClosesOnBadPacket { get; init; }

    static Dispatcher Dispatcher => Cord.GetCurrentDispatcher();

    /// <param name="dir">To whom this end sends its requests. The end that sends to the client starts the version check.</param>
    public bool Initialize(MessageProtocol protocol, MessageDirection dir)
    {
        if (dir == MessageDirection.Both)
        {
            EngineConsole.Error("ChannelGate.Initialize(): A gate has one direction, not Both.");
            return false;
        }
        Protocol = protocol;
        Direction = dir;
        CounterDirection = dir == MessageDirection.ToClient ? MessageDirection.ToServer : MessageDirection.ToClient;
        GameSystem.MessageSerializer.Parse(typeof(MessageProtocolRoutine));
        return true;
    }

    public void Activate(IChannel channel)
    {
        if (!channel.IsConnected)
        {
            EngineConsole.Error("ChannelGate.Activate(): Channel is closed: " + channel.Name);
            return;
        }
        Deactivate();
        Channel = channel;
        // Each end has a range of its own for token numbers, so that they never collide.
        tokenBag.SetSeed(Direction == MessageDirection.ToClient ? 0 : int.MinValue);
        foreach (var (type, handler, filter, kind) in Handlers(channel)) Dispatcher.Register(type, handler, filter, kind: kind);
        channel.Received += PacketHandler;
        if (Direction == MessageDirection.ToClient) Send(Protocol.GetVersionMessage(), nameof(Activate));
    }

    /// <summary>Disconnects the channel. Requests that still wait for an answer get one that says "channel closed".</summary>
    public void Deactivate()
    {
        if (Channel is not { } channel) return;
        Dispatcher.Dispatch(null, new Deactivating { Channel = channel }, channel.Name);
        channel.Received -= PacketHandler;
        foreach (var (type, handler, filter, kind) in Handlers(channel)) Dispatcher.Unregister(type, handler, filter, kind: kind);
        IsActivated = false;
        Channel = null;

        foreach (var entry in reqToEntry.Values) ReturnToken(entry);
        reqToEntry.Clear();
        var waiting = tokenToEntry.Values.ToArray();
        tokenToEntry.Clear();
        foreach (var entry in waiting)
        {
            entry.Req.SetChannelClosed();
            Answer(entry);
        }
    }

    IEnumerable<(Type Type, Delegate Handler, object? Filter, DispatchKind Kind)> Handlers(IChannel channel)
    {
        foreach (var entry in Protocol.IdToEntry.Values)
        {
            var filter = entry.IsOverrideFilter ? channel.Name : entry.Filter;
            if (!entry.IsRequest) yield return (entry.Type, MessageHandler, filter, DispatchKind.Dispatch);
            if (entry.IsRequest && (entry.Direction & Direction) != 0) yield return (entry.Type, RequestHandler, filter, DispatchKind.Request);
            if (entry.IsRequest && (entry.Direction & CounterDirection) != 0) yield return (entry.Type, ReplyHandler, this, DispatchKind.Reply);
        }
        yield return (typeof(ChannelMaster.Unregistered), UnregisteredHandler, channel.Name, DispatchKind.Dispatch);
    }

    void UnregisteredHandler(ChannelMaster.Unregistered msg) => Deactivate();

    bool Forwards(MessageCore msg, DispatchKind kind) => IsActivated && received != (msg, kind);

    void MessageHandler(MessageCore msg)
    {
        if (Forwards(msg, DispatchKind.Dispatch)) Send(msg, nameof(MessageHandler));
    }

    void RequestHandler(RequestBase req)
    {
        if (!Forwards(req, DispatchKind.Request)) return;
        var token = tokenBag.SpawnNew();
        var entry = tokenToEntry[token] = new RequestEntry(req, req.Filter, token);
        req.Filter = token;
        if (Send(req, nameof(RequestHandler)) || !tokenToEntry.Remove(token)) return;
        req.FlagSuccess = false;
        Answer(entry);
    }

    void ReplyHandler(RequestBase req)
    {
        if (!IsActivated) return;
        if (!reqToEntry.Remove(req, out var entry))
        {
            EngineConsole.Error("ChannelGate.ReplyHandler(): Unknown Request: " + req.GetType().Name);
            return;
        }
        req.Filter = entry.OriginalFilter;
        Send(req, nameof(ReplyHandler));
        ReturnToken(entry);
    }

    bool Send(MessageCore msg, string sender)
    {
        if (Protocol.ToPacket(msg) is not { } packet)
        {
            EngineConsole.Error($"ChannelGate.{sender}(): Fail to make packet: {msg.GetType().Name}");
            return false;
        }
        if (Channel!.Send(packet)) return true;
        GameSystem.PacketPool.Despawn(packet);
        return false;
    }

    void PacketHandler(Packet packet)
    {
        if (Channel is not { } channel) return;
        if (Protocol.ToMessage(packet) is not { } msg)
        {
            if (!ClosesOnBadPacket) return;
            // What follows a bad packet can't be trusted either.
            Deactivate();
            channel.Close(gracefully: false);
            return;
        }
        if (!IsActivated) CheckVersion(msg, channel);
        else if (msg is RequestBase { Filter: TokenFilter token } reply && tokenToEntry.Remove(token, out var entry))
        {
            GameSystem.MessageSerializer.MergeRequestReply(entry.Req, reply);
            GameSystem.ChannelMaster.DespawnToken(token);
            Answer(entry);
        }
        else DispatchReceived(msg, Protocol.IsOverrideFilter(msg.GetType()) ? channel.Name : msg.Filter);
    }

    void CheckVersion(MessageCore msg, IChannel channel)
    {
        if (Direction == MessageDirection.None) return;
        if (Direction == MessageDirection.ToClient) IsActivated = msg is MessageProtocol.VersionResponse { Accepted: true };
        else if (msg is MessageProtocol.Version version)
        {
            var response = Protocol.GetVersionResponseMessage(version);
            Send(response, nameof(CheckVersion));
            IsActivated = response.Accepted;
        }
        var isAccepted = IsActivated;
        Dispatcher.Dispatch(null, new Activated { Success = isAccepted, Channel = channel }, channel.Name);
        if (!isAccepted) channel.Close(gracefully: true);
    }

    void DispatchReceived(MessageCore msg, object? filter)
    {
        var outer = received;
        received = (msg, msg is RequestBase ? DispatchKind.Request : DispatchKind.Dispatch);
        try
        {
            if (msg is RequestBase req)
            {
                reqToEntry[req] = new RequestEntry(req, req.Filter, req.Filter as TokenFilter);
                Dispatcher.Request(req, replyAs: this, filter);
            }
            else Dispatcher.Dispatch(null, msg, filter);
        }
        finally
        {
            received = outer;
        }
    }

    void Answer(RequestEntry entry)
    {
        entry.Req.Filter = entry.OriginalFilter;
        tokenBag.Despawn(entry.Token!);
        Dispatcher.Reply(entry.Req);
    }

    static void ReturnToken(RequestEntry entry)
    {
        if (entry.Token is { } token) GameSystem.ChannelMaster.DespawnToken(token);
    }
}
