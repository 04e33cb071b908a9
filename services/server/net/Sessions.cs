/*
 * Sorts the frames of a socket by whether it already serves a session: without one it may only log
 * in or repair, with one it may send requests, acknowledgements and pings. A request runs from
 * Receive through Handle to Answer, whose reply goes out through Session.Send, which numbers it
 * and keeps it for a later repair. Kick drops a session from the dictionary, so that it can't be
 * repaired. The dictionary and the counter are used without a lock, so calls must not overlap.
 */
using TindralServerEngine;
using Varnok.Protocol;

namespace Services;

/// <summary>Handles the messages of peers: opens and repairs sessions, and hands each request to the accounts exactly once.</summary>
sealed class Sessions(ServerSettings settings, AccountService accounts)
{
    /// <summary>The flags of a request that its reply repeats: request id and tracker id.</summary>
    const MessageCore.Flag ECHOED_FLAGS = MessageCore.Flag.RequestIdMask | MessageCore.Flag.TrackerIdMask;

    readonly VarnokProtocol protocol = new();
    readonly Dictionary<long, Session> idToSession = [];
    long lastId;

    /// <summary>Handles one message of a peer. Throws an <see cref="IOException"/> when the socket has become useless.</summary>
    public void Receive(Peer peer, MessageTypeCS type, byte[] payload)
    {
        switch (type, peer.Session)
        {
            case (MessageTypeCS.Login, null):
                Login(peer, Decode<CS_Login>(payload));
                break;
            case (MessageTypeCS.RepairSession, null):
                Repair(peer, Decode<CS_RepairSession>(payload));
                break;
            case (MessageTypeCS.GameLogicMessage, { } session):
                Receive(session, Decode<CS_GameLogicMessage>(payload));
                break;
            case (MessageTypeCS.Ack, { } session):
                session.Acknowledge(Decode<CS_Ack>(payload).LastReceivedMessageId);
                break;
            case (MessageTypeCS.Ping, not null):
                peer.Stream.Send(Encode(new SC_Pong()));
                break;
            // Also reached by a second login on a socket that has a session, and by a ping or
            // request before login.
            default:
                throw new IOException($"A frame of type {type} has no place here.");
        }
    }

    public void KickAll(KickReason reason)
    {
        // Kick removes entries during the loop, which Dictionary allows for Remove; adding a
        // session here would break the enumeration.
        foreach (var session in idToSession.Values) Kick(session, reason);
    }

    /// <summary>Forgets sessions whose clients have not come back, and the oldest ones when there are too many.</summary>
    public void Sweep()
    {
        var count = 0;
        foreach (var session in idToSession.Values)
        {
            if (session.Peer != null) continue;
            if (Environment.TickCount64 - session.PeerChangedAt > settings.Limits.OrphanTime.TotalMilliseconds) idToSession.Remove(session.Id);
            else count++;
        }
        if (count <= settings.Limits.OrphanCount) return;
        // False sorts before true, so sessions without a login go first, then those that lost
        // their socket longest ago. With 35 left and a limit of 32, three go.
        var orphans = idToSession.Values.Where(session => session.Peer == null).OrderBy(session => (session.IsLoggedIn, session.PeerChangedAt));
        foreach (var session in orphans.Take(count - settings.Limits.OrphanCount).ToList()) idToSession.Remove(session.Id);
    }

    void Login(Peer peer, CS_Login login)
    {
        if (login.ProtocolVersion != CS_Login.TRANSPORT_VERSION) Kick(peer, KickReason.ProtocolMismatch);
        else if (Refusal(login) is { } result)
            Kick(peer, KickReason.ByLogic, new() { [TSEProtocol.RESULT_KEY] = result, [TSEProtocol.SERVER_PROTOCOL_VERSION_KEY] = protocol.Version });
        else
        {
            var session = new Session(++lastId, settings.Cipher);
            idToSession.Add(session.Id, session);
            // The queue of a new session is empty, so this sends only the greeting, with the
            // secret that a later repair must show. The next line sends message 1, which is kept
            // until acknowledged.
            session.Attach(peer, Encode(new SC_LoginOK(session.Id, session.Secret, PublicIP: null)));
            session.Send(TSEProtocol.LoginCompletedBytes);
        }
    }

    string? Refusal(CS_Login login)
    {
        if (login.GameName != protocol.GameName) return TSEProtocol.RESULT_GAMETYPE_INVALID;
        // A missing or unreadable version leaves null, and CompareTo(null) is positive, so such a
        // client counts as too low. Parts compare as numbers: server 1.10 against client 1.9 gives
        // low. A part left out ranks below 0, so server 1.2 against client 1.2.0 gives high.
        _ = Version.TryParse(login.LoginParameters.GetValueOrDefault(TSEProtocol.CLIENT_PROTOCOL_VERSION_KEY), out var client);
        return Version.Parse(protocol.Version).CompareTo(client) switch
        {
            > 0 => TSEProtocol.RESULT_PROTOCOL_VERSION_LOW,
            < 0 => TSEProtocol.RESULT_PROTOCOL_VERSION_HIGH,
            _ => null,
        };
    }

    void Repair(Peer peer, CS_RepairSession repair)
    {
        if (!idToSession.TryGetValue(repair.SessionId, out var session)) Kick(peer, KickReason.SessionRepairFailed);
        else if (!session.HasSecret(repair.SessionSecret)) Kick(peer, KickReason.WrongSessionSecret);
        else session.Attach(peer, Encode(new SC_RepairSessionOK(session.Id)));
    }

    void Receive(Session session, CS_GameLogicMessage message)
    {
        // With 7 as the last id received, 8 is handled, 7 or less is only acknowledged again, and
        // 9 throws, as message 8 would be lost.
        if (message.MessageId > session.LastReceivedId + 1) throw new IOException($"It skips to message {message.MessageId}.");
        // A message that came before is only acknowledged again: its reply has arrived, or will be sent again.
        if (message.MessageId > session.LastReceivedId)
        {
            session.LastReceivedId++;
            Handle(session, message.Payload);
        }
        session.Peer?.Stream.Send(Encode(new SC_Ack(session.LastReceivedId)));
        // Replies pile up when a client sends requests but acknowledges none. The limit itself is
        // still allowed: with 256, the 257th kept message ends the session.
        if (session.Exceeds(settings.Limits)) Kick(session, KickReason.ProtocolMismatch);
    }

    /// <summary>Answers a request. If that fails the session ends: the request counts as received and would never get a reply.</summary>
    void Handle(Session session, byte[] payload)
    {
        try
        {
            using var reader = new BinaryReader(new MemoryStream(payload));
            var type = protocol.ToType(reader.ReadInt32());
            // An Echo falls through both branches: it gets no reply, and Receive only acknowledges
            // it.
            if (type == null) Kick(session, KickReason.ProtocolMismatch);
            else if (type != typeof(Echo)) Answer(session, (SuccessRequestBase)VarnokSerializeRoutine.DeserializeReq(reader, type));
        }
        catch (EndOfStreamException problem)
        {
            settings.Log("A request cannot be read: " + problem.Message);
            Kick(session, KickReason.ProtocolMismatch);
        }
        catch (Exception problem)
        {
            settings.Warn("A request cannot be answered: " + problem);
            Kick(session, KickReason.UnhandledException);
        }
    }

    void Answer(Session session, SuccessRequestBase request)
    {
        // Handle catches this type as an unreadable request, so the client sees ProtocolMismatch
        // and not UnhandledException.
        if (request.FlagKind != DispatchKind.Request) throw new EndOfStreamException($"A {request.GetType().Name} came that is no request.");
        request.FlagValue &= ECHOED_FLAGS;
        // Details mean a refusal, which ends the session without a reply. On null, the same
        // request object becomes the reply below.
        if (accounts.Answer(session.Caller, request) is { } details)
        {
            Kick(session, KickReason.ByLogic, details);
            return;
        }
        if (request is LoginReq { Success: true })
            foreach (var other in idToSession.Values)
                if (other != session && other.Caller.UserId == session.Caller.UserId)
                    Kick(other, KickReason.ReplacedByAnotherSocket);

        request.FlagKind = DispatchKind.Reply;
        request.Filter = null;
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(protocol.ToId(request.GetType()));
        VarnokSerializeRoutine.SerializeRep(writer, request);
        session.Send(stream.ToArray());
    }

    void Kick(Session session, KickReason reason, Dictionary<string, string>? details = null)
    {
        // Comes first, so that the session is gone even if sending to the peer throws. A session
        // without a socket ends without a message.
        idToSession.Remove(session.Id);
        if (session.Peer is { } peer) Kick(peer, reason, details);
    }

    void Kick(Peer peer, KickReason reason, Dictionary<string, string>? details = null)
    {
        settings.Log("A peer is kicked: " + reason);
        peer.Stream.Send(Encode(new SC_YouAreKicked(reason, details ?? [])));
        peer.Close();
    }

    /// <summary>
    /// Frames made here have no message number and are not kept, unlike those of Session.Send, so
    /// Attach does not repeat a lost one.
    /// </summary>
    byte[] Encode<T>(T message) where T : ISerializable, IHasTypeId<MessageTypeSC> => MessageEncoding.ToClient(settings.Cipher, message);

    /// <summary>
    /// Also covers a payload that ends too early, as EndOfStreamException is an IOException. It is
    /// thrown outside Handle's try, so it leaves Receive without a kick.
    /// </summary>
    static T Decode<T>(byte[] payload) where T : IDeserializable<T>
    {
        try
        {
            return MessageEncoding.DecodeMessage<T>(payload);
        }
        catch (IOException)
        {
            throw new IOException($"Its frame is no {typeof(T).Name}. Does it have this server's key?");
        }
    }
}
