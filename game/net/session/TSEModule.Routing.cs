/*
 * Connects the game's dispatcher with the server connection, using the current protocol to map
 * types to IDs and directions. What the game dispatches reaches the handlers that SetProtocol
 * registers, which serialize it through Send; incoming bytes go through Receive, which
 * deserializes them and dispatches the result. Both paths share the tracker: it tells messages
 * that came in through this module from the game's own, and it pairs replies with requests. A
 * tracked request leaves the tracker before it is answered here, either with the server's reply or
 * as channel closed.
 */
namespace Varnok;

// The part of the module that turns messages into bytes and back. The bytes begin with the type's ID. Of a request, only the members that
// the other end needs follow.
public partial class TSEModule
{
    /// <summary>
    /// Reused for each message that arrives without a protocol. Receive clears its Data as soon as
    /// Dispatch returns, so a handler that needs the bytes later must copy them.
    /// </summary>
    readonly MessageReceived receivedMsg = new();
    TSEProtocol? protocol;

    public void SetProtocol(TSEProtocol? next)
    {
        // Handlers() reads the current protocol, so the old handlers have to go before the field
        // changes, and the new ones can only be added after it. In another order, handlers of the
        // old types would stay registered. With null, none are registered.
        foreach (var (type, handler, filter, kind) in Handlers()) GameSystem.Dispatcher.Unregister(type, handler, filter, kind: kind);
        protocol = next;
        foreach (var (type, handler, filter, kind) in Handlers()) GameSystem.Dispatcher.Register(type, handler, filter, kind: kind);
    }

    IEnumerable<(Type Type, Delegate Handler, object? Filter, DispatchKind Kind)> Handlers()
    {
        foreach (var (type, direction, _, _) in protocol?.TypeToInfo.Values ?? [])
        {
            var isRequest = type.IsSubclassOf(typeof(RequestBase));
            // Plain messages are registered whatever their direction, so that MessageHandler can
            // report one that must not go to the server. A request type allowed both ways yields
            // two handlers, one for requests and one for replies.
            if (!isRequest) yield return (type, MessageHandler, null, DispatchKind.Dispatch);
            if (isRequest && direction.HasToServer()) yield return (type, RequestHandler, null, DispatchKind.Request);
            // The filter is the same object that DispatchRequest passes as replyAs, which ties
            // these replies to requests that came from the server.
            if (isRequest && direction.HasToClient()) yield return (type, ReplyHandler, this, DispatchKind.Reply);
        }
    }

    /// <summary>
    /// The protocol is set whenever this runs: the handlers are registered only along with one, and
    /// Receive checks for null first.
    /// </summary>
    MessageDirection DirectionOf(MessageCore msg) => protocol!.ToDirection(msg.GetType());

    void MessageHandler(MessageCore msg)
    {
        // Receive marks incoming messages with the tracker's ID before dispatching them. Without
        // this test they would be sent straight back to the server.
        if (tracker.IsTracking(msg)) return;
        if (!DirectionOf(msg).HasToServer()) EngineConsole.Error("TSEModule.MessageHandler(): Can't send ToClient message to server: " + msg.GetType());
        else if (!IsOpened) EngineConsole.Error("TSEModule.MessageHandler(): Not opened yet: " + msg.GetType());
        else Send(msg);
    }

    void RequestHandler(RequestBase req)
    {
        if (tracker.IsTracking(req)) return;
        if (!IsOpened)
        {
            EngineConsole.Error("TSEModule.RequestHandler(): Not opened yet: " + req.GetType());
            ReplyClosed(req);
            return;
        }
        // The clock starts only if no other request is waiting, so new requests can't put off the
        // timeout. With requests at 0 and 50 seconds and no reply, the connection closes after 60
        // seconds, not 110.
        if (!tracker.IsWaiting) waitingSince = Time.SinceStartup;
        tracker.BeginInTracking(req);
        // A request that couldn't be sent will get no reply from the server, so it is taken out of
        // the tracker and answered at once.
        if (!Send(req)) ReplyClosed(tracker.EndInTracking(req));
        KeepPace();
    }

    void ReplyHandler(RequestBase req)
    {
        if (!tracker.IsTracking(req)) return;
        // Tracking ends before the connection is checked, so a request is forgotten even when its
        // reply can no longer be sent.
        if (!tracker.EndOutTracking(req)) EngineConsole.Error("TSEModule.ReplyHandler(): No such request before: " + req);
        else if (!IsOpened) EngineConsole.Warning("TSEModule.ReplyHandler(): Connection closed. Can't reply: " + req.GetType());
        else Send(req);
    }

    bool Send(MessageCore msg)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        // The ID comes first because Deserialize has to know the type before it can read the rest.
        writer.Write(protocol!.ToId(msg.GetType()));
        var cause = "";
        try
        {
            if (GameSystem.MessageSerializer.SerializeProperly(writer, msg)) return Send(stream.ToArray());
        }
        catch (Exception problem)
        {
            cause = " / " + problem.Message;
        }
        EngineConsole.Error($"TSEModule.Send(): Serializing failed: {msg.GetType()}{cause}");
        return false;
    }

    void Receive(ArraySegment<byte> data)
    {
        if (protocol == null)
        {
            receivedMsg.Data = data;
            receivedMsg.Dispatch();
            receivedMsg.Data = default;
            return;
        }
        switch (Deserialize(data))
        {
            case null:
                FailUnreadReply(data);
                break;
            case MessageBase msg:
                msg.FlagTrackerId = tracker.Id;
                msg.Dispatch();
                break;
            // The kind separates the two uses of a request type. One that isn't marked as a
            // request falls to the next case and counts as a reply.
            case RequestBase { FlagKind: DispatchKind.Request } req:
                DispatchRequest(req);
                break;
            case RequestBase reply:
                DispatchReply(reply);
                break;
            case var other:
                EngineConsole.Error("TSEModule.Dispatch(): Invalid message type: " + other.GetType());
                break;
        }
    }

    MessageCore? Deserialize(ArraySegment<byte> data)
    {
        using var reader = new BinaryReader(new MemoryStream(data.Array!, data.Offset, data.Count));
        // Fewer than four bytes can't hold an ID. Looking up 0 then avoids the exception that
        // ReadInt32 would throw.
        var id = data.Count < sizeof(int) ? 0 : reader.ReadInt32();
        if (protocol!.ToType(id) is not { } type)
        {
            EngineConsole.Error("TSEModule.Deserialize(): Protocol invalid. No such packetId: " + id);
            return null;
        }
        var msg = GameSystem.MessageSerializer.DeserializeProperly(reader, type);
        if (msg == null) EngineConsole.Error($"TSEModule.Dispatch(): Deserializing failed: {id} / {type.Name} / {data.Count}");
        return msg;
    }

    /// <summary>Fails the request whose reply can't be read. The flags after the type's ID still tell which request it is.</summary>
    void FailUnreadReply(ArraySegment<byte> data)
    {
        // Eight bytes are the least that hold both numbers: the ID in bytes 0 to 3 and the flags
        // in bytes 4 to 7.
        if (data.Count < sizeof(int) + sizeof(uint)) return;
        var flags = BitConverter.ToUInt32(data.AsSpan(sizeof(int)));
        if (MessageCore.ExtractFlagKind(flags) == DispatchKind.Reply)
            ReplyClosed(tracker.EndInTracking((int)(flags & (uint)MessageCore.Flag.RequestIdMask)));
    }

    void DispatchRequest(RequestBase req)
    {
        if (!DirectionOf(req).HasToClient())
        {
            EngineConsole.Error("TSEModule.DispatchRequest(): ToServer message requested from server: " + req.GetType());
            return;
        }
        // Tracking has to begin before the dispatch, because a handler may reply during it, and
        // ReplyHandler rejects a request that isn't tracked.
        tracker.BeginOutTracking(req);
        GameSystem.Dispatcher.Request(req, replyAs: this);
    }

    void DispatchReply(RequestBase reply)
    {
        if (!DirectionOf(reply).HasToServer())
        {
            EngineConsole.Error("TSEModule.DispatchReply(): ToClient message replied from server: " + reply.GetType());
            return;
        }
        var req = tracker.EndInTracking(reply);
        // Without a matching request the left side is null, which equals no type, so req is set
        // after this block. A request of another type has already left the tracker, so it must be
        // answered here.
        if (req?.GetType() != reply.GetType())
        {
            // When the connection closes, all waiting requests are answered, so a late reply finds none.
            if (!IsClosed) EngineConsole.Error($"TSEModule.DispatchReply(): No matched request: {reply.GetType()} / {reply.FlagRequestId}");
            ReplyClosed(req);
            return;
        }
        // A matched reply restarts the timeout for the requests that still wait.
        waitingSince = Time.SinceStartup;
        // The request keeps its own tracker ID. With that of this module, it would be ignored when it is sent again.
        reply.FlagTrackerId = req.FlagTrackerId;
        VarnokSerializeRoutine.DropAbsentRecords(reply);
        // The sender holds req, not reply, so the answer is merged into req before Reply announces
        // it.
        GameSystem.MessageSerializer.MergeRequestReply(req, reply);
        req.Reply();
    }

    static void ReplyClosed(RequestBase? req)
    {
        // The mark must be set before Reply, so that receivers can tell this from an answer of the
        // server. Null is ignored, which lets callers pass on a failed lookup.
        req?.SetChannelClosed();
        req?.Reply();
    }
}
