namespace TindralServerEngine;

/// <summary>
/// The client's end of a session. Keeps game messages until the server has acknowledged them; when the socket is lost, it continues the
/// session on a new one and sends the rest again. Used on the main thread only; never blocks.
/// </summary>
public sealed class Connection(ConnectionArgument arg, IConnectionCallback callback) : IDisposable
{
    const float PING_SECONDS = 30, SILENCE_SECONDS = 45;

    /// <summary>The number of sockets in a row with unreadable messages after which the connection gives up.</summary>
    const int MAX_GARBLED_COUNT = 3;

    static readonly byte[] pingFrame = MessageEncoding.ToServer(cipher: null, new CS_Ping());

    readonly Logger logger = new(callback);
    readonly Queue<RetransmittableSendBuffer> sendQueue = [];
    BackgroundHandshake? handshake;
    BufferedTCPStream? tcpStream;
    SC_LoginOK session;
    string? sessionKey;
    uint lastReceivedMessageId, lastSentMessageId;
    float lastPingSentTime, lastMsgReceivedTime;
    bool isPingUnanswered;
    int garbledCount;

    public enum State { Idle, Handshaking, ConnectionEstablished, SessionRepairStarted, SessionRepairFailed, Kicked, Disposed }

    public State CurrentState { get; private set; }

    /// <summary>True while an answer to a handshake or a ping is awaited.</summary>
    public bool IsWaiting => handshake != null || tcpStream != null && isPingUnanswered;

    public void Start()
    {
        if (CurrentState != State.Idle)
        {
            logger.Warning("Start를 부르기에 적절한 때가 아닙니다. state = " + CurrentState);
            return;
        }
        CurrentState = State.Handshaking;
        handshake = new BackgroundHandshake(arg, repair: null, logger);
    }

    /// <summary>Sends a game message to the server, or keeps it until there is a socket.</summary>
    public void EnqueueGameLogicMessageToServer(byte[] payload)
    {
        var frame = MessageEncoding.ToServer(arg.Cipher, new CS_GameLogicMessage(lastSentMessageId + 1, payload));
        sendQueue.Enqueue(new(++lastSentMessageId, frame));
        tcpStream?.Send(frame);
    }

    /// <summary>Sends and receives. Has to be called once per frame.</summary>
    public void PerformIO()
    {
        if (handshake?.TryGetResult() is { } result)
        {
            handshake = null;
            ProcessHandshakeResult(result);
        }
        else if (tcpStream is { } stream && !Exchange(stream) && tcpStream == stream) Cut();
    }

    /// <summary>Closes the socket and continues the session on a new one.</summary>
    public void Cut()
    {
        if (CurrentState != State.ConnectionEstablished) return;
        CloseStream();
        if (garbledCount >= MAX_GARBLED_COUNT)
        {
            CurrentState = State.SessionRepairFailed;
            callback.SessionRepairFailed(HandshakeResultCode.Unknown);
            return;
        }
        CurrentState = State.SessionRepairStarted;
        var repair = new CS_RepairSession(session.SessionId, session.SessionSecret, sessionKey);
        handshake = new BackgroundHandshake(arg with { ServerEndpoint = MakeServerEndpointUsingServerPublicIP() }, repair, logger);
        callback.SessionRepairStarted();
    }

    public void Dispose()
    {
        CloseStream();
        handshake?.DisposeResult();
        handshake = null;
        CurrentState = State.Disposed;
    }

    void ProcessHandshakeResult(BackgroundHandshake.Result result)
    {
        var isRepair = CurrentState == State.SessionRepairStarted;
        switch (result.Code)
        {
            case HandshakeResultCode.Success:
                TakeOver(result);
                if (isRepair) callback.SessionRepairSucceeded(session.SessionId);
                else callback.HandshakeSucceeded(session.SessionId);
                break;
            case HandshakeResultCode.KickedByServer:
                ProcessKick(result.Kick);
                break;
            default:
                CurrentState = isRepair ? State.SessionRepairFailed : State.Idle;
                if (isRepair) callback.SessionRepairFailed(result.Code);
                else callback.HandshakeFailed(result.Code);
                break;
        }
    }

    void TakeOver(BackgroundHandshake.Result result)
    {
        tcpStream = result.Stream!;
        session = result.Session with { PublicIP = result.Session.PublicIP ?? session.PublicIP };
        lastPingSentTime = lastMsgReceivedTime = Time.SinceStartup;
        isPingUnanswered = false;
        foreach (var sent in sendQueue) tcpStream.Send(sent.EncodedMessage);
        CurrentState = State.ConnectionEstablished;
    }

    /// <summary>Sends and receives; false when the socket is lost.</summary>
    bool Exchange(BufferedTCPStream stream)
    {
        if (!ProcessPing(stream)) return false;
        // Frames that arrived before the socket closed still count: a server that kicks the player closes it right after saying so.
        // While files are being written nothing is sent: after a crash, the server must not know more than they do.
        var isLost = (WriteQueue.IsEmpty && BufferedTCPStream.IsLoss(stream.DoSend())) | BufferedTCPStream.IsLoss(stream.DoReceive());
        while (tcpStream == stream && MessageEncoding.TryGetNextMessage(arg.Cipher, stream, out var type, out var payload))
        {
            lastMsgReceivedTime = Time.SinceStartup;
            if (!ProcessFrame((MessageTypeSC)type, payload)) return false;
        }
        return !isLost && !stream.IsClogged;
    }

    bool ProcessPing(BufferedTCPStream stream)
    {
        var now = Time.SinceStartup;
        if (now - lastMsgReceivedTime > SILENCE_SECONDS)
        {
            logger.Verbose("오랫동안 메시지를 받지 못해서 커넥션을 버립니다.");
            return false;
        }
        if (now - lastPingSentTime <= PING_SECONDS) return true;
        stream.Send(pingFrame);
        lastPingSentTime = now;
        isPingUnanswered = true;
        return true;
    }

    /// <summary>Handles one frame; false when the socket must be replaced.</summary>
    bool ProcessFrame(MessageTypeSC type, byte[] payload)
    {
        switch (type)
        {
            case MessageTypeSC.GameLogicMessage:
                return TryDecode(payload, out SC_GameLogicMessage message) && ProcessReceivedGameLogicMessage(message);
            case MessageTypeSC.Ack:
                if (!TryDecode(payload, out SC_Ack ack)) return false;
                sendQueue.Acknowledge(ack.LastReceivedMessageId);
                return true;
            case MessageTypeSC.YouAreKicked:
                if (!TryDecode(payload, out SC_YouAreKicked kick)) return false;
                ProcessKick(kick);
                return true;
            case MessageTypeSC.SetSessionKey:
                if (!TryDecode(payload, out SC_SetSessionKey key)) return false;
                sessionKey = key.SessionKey;
                return true;
            case MessageTypeSC.Pong:
                isPingUnanswered = false;
                return true;
            case MessageTypeSC.SwappedOut:
                return false;
            default:
                logger.Warning("예상하지 않은 타입의 메시지가 도착: " + type);
                return true;
        }
    }

    bool TryDecode<T>(byte[] payload, out T message) where T : struct, IDeserializable<T>
    {
        try
        {
            message = MessageEncoding.DecodeMessage<T>(payload);
            return true;
        }
        catch (IOException)
        {
            logger.Warning($"A frame of {payload.Length} bytes is no {typeof(T).Name}.");
            garbledCount++;
            message = default;
            return false;
        }
    }

    bool ProcessReceivedGameLogicMessage(SC_GameLogicMessage message)
    {
        var id = message.MessageId;
        if (id <= lastReceivedMessageId)
        {
            logger.Verbose("이미 받은 패킷을 또 받았습니다. messageId = " + id);
            return true;
        }
        if (id != lastReceivedMessageId + 1)
        {
            logger.Warning("messageId를 건너뛰었습니다! 이게 어찌된 일일까요! messageId = " + id);
            garbledCount++;
            return false;
        }
        logger.Verbose("정상 패킷 수신. messageId = " + id);
        lastReceivedMessageId = id;
        garbledCount = 0;
        callback.ReceivedGameLogicMessageFromServer(message.Payload);
        // The callback may have closed the connection.
        tcpStream?.Send(MessageEncoding.ToServer(arg.Cipher, new CS_Ack(id)));
        return true;
    }

    void ProcessKick(SC_YouAreKicked kick)
    {
        CloseStream();
        CurrentState = State.Kicked;
        callback.KickedByServer(kick.Reason, kick.Detail);
    }

    string MakeServerEndpointUsingServerPublicIP()
    {
        if (session.PublicIP == null) return arg.ServerEndpoint;
        if (arg.ServerEndpoint.Split(':') is [_, var port]) return $"{session.PublicIP}:{port}";
        logger.Warning(BackgroundHandshake.ENDPOINT_FORM);
        return arg.ServerEndpoint;
    }

    void CloseStream()
    {
        tcpStream?.Dispose();
        tcpStream = null;
    }
}
