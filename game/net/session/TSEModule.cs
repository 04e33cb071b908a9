using TindralServerEngine;
using LogLevel = TindralServerEngine.LogLevel;

namespace Varnok;

/// <summary>
/// Sends the game's messages and requests to the server, and passes on those that come from there. Every request gets a reply: the
/// server's, or "channel closed" if the connection is lost.
/// </summary>
public partial class TSEModule : Module, IConnectionCallback
{
    /// <summary>After this many seconds without any reply the connection closes, because waiting requests may block the screen.</summary>
    const float REPLY_TIMEOUT = 60;

    readonly ChannelTracker tracker = new();
    Connection? connection;
    bool isLoginCompleted;
    float waitingSince;
    IDisposable? pace;

    public enum ConnectionState { Closed, Opening, Opened, Repairing, Disconnected, Disposed }

    public enum State { Closed, Opening, Opened, Repairing }

    public enum CloseReason
    {
        ByClient, TSELoginFailed, VersionLow, VersionHigh, ConnectionFailed, ConnectionTimeout, ServerDeniedInHandshaking, UnknownInHandshaking,

        // The following have the same order as KickReason.
        Unknown, NoSuchSession, WrongSessionSecret, LoginFailed, ProtocolMismatch, ReplacedByAnotherSocket, ByLogic, UnhandledException,
        ServerShuttingDown, Maintenance,
    }

    /// <summary>Sent when the server is ready for requests.</summary>
    public class Opened : MessageBase
    {
        public long SessionId;
        public Dictionary<string, string> Details = [];
    }

    /// <summary>Sent when the connection has closed, before the waiting requests are answered.</summary>
    public class Closed : MessageBase
    {
        public CloseReason Reason;
        public Dictionary<string, string> Details = [];
    }

    /// <summary>Sent when the socket is lost. Messages already sent are kept; new requests fail until <see cref="Repaired"/>.</summary>
    public class RepairStarted : MessageBase;

    public class Repaired : SuccessMessageBase;

    /// <summary>Sent with the bytes of a message that arrived while no protocol is set.</summary>
    public class MessageReceived : MessageBase
    {
        public ArraySegment<byte> Data;
    }

    /// <summary>The lowest level of the connection's log lines that are printed.</summary>
    public LogLevel TseLogLevel { get; init; } = LogLevel.Warning;
    public bool UseModuleLog { get; set; }

    /// <summary>The key for the server, which has to be set before the first session.</summary>
    public FrameCipher? Cipher { get; set; }

    public ConnectionState CurrentConnectionState { get; private set; }
    public State CurrentState => CurrentConnectionState > ConnectionState.Repairing ? State.Closed : (State)CurrentConnectionState;
    public long SessionId { get; private set; }
    public bool IsClosed => CurrentState == State.Closed;
    public bool IsOpening => CurrentState == State.Opening;
    public bool IsOpened => CurrentState == State.Opened;
    public bool IsRepairing => CurrentState == State.Repairing;

    /// <summary>Connects to the server, which ends with <see cref="Opened"/> or <see cref="Closed"/>.</summary>
    public void Open(string serverEndpoint, Dictionary<string, string>? loginParams = null)
    {
        Trace("TSEModule.Open(): " + serverEndpoint);
        if (protocol == null) throw new InvalidOperationException("No protocol setuped.");
        if (!IsClosed)
        {
            EngineConsole.Error("TSEModule.Open(): Connection exists. Call Close() first.");
            return;
        }
        if (!tracker.Initialize())
        {
            NotifyClosed(ConnectionState.Disposed, CloseReason.ConnectionFailed);
            return;
        }
        DropConnection();
        var parameters = new Dictionary<string, string>(loginParams ?? []) { { TSEProtocol.CLIENT_PROTOCOL_VERSION_KEY, protocol.Version } };
        connection = new(new() { ServerEndpoint = serverEndpoint, GameName = protocol.GameName, LoginParameters = parameters, Cipher = Cipher }, this);
        connection.Start();
        isLoginCompleted = false;
        CurrentConnectionState = ConnectionState.Opening;
        KeepPace();
    }

    /// <summary>Closes the session. Messages under way still arrive, until the connection is lost or opened again.</summary>
    public void Close()
    {
        if (IsClosed) return;
        if (!IsOpened) DropConnection();
        NotifyClosed(ConnectionState.Closed, CloseReason.ByClient);
    }

    /// <summary>Closes the socket on purpose, to test how the session recovers.</summary>
    public void Cut()
    {
        connection?.Cut();
        KeepPace();
    }

    /// <summary>Sends bytes as one message of the game; false when there is no session.</summary>
    public bool Send(byte[] buf)
    {
        if (!IsOpened && !IsRepairing) return false;
        connection!.EnqueueGameLogicMessageToServer(buf);
        return true;
    }

    public override void OnRegistered() => tracker.Initialize();

    public override void Update()
    {
        connection?.PerformIO();
        if (tracker.IsWaiting && Time.SinceStartup - waitingSince > REPLY_TIMEOUT)
        {
            EngineConsole.Warning("TSEModule.Update(): The server does not answer.");
            End(ConnectionState.Disconnected, CloseReason.ConnectionTimeout);
        }
        KeepPace();
    }

    public override void OnUnregistering()
    {
        Close();
        SetProtocol(null);
        DropConnection();
        tracker.Cleanup();
        KeepPace();
    }

    void IConnectionCallback.HandshakeSucceeded(long sessionId)
    {
        Trace("TSEModule.HandshakeSucceeded(): " + sessionId);
        SessionId = sessionId;
    }

    void IConnectionCallback.HandshakeFailed(HandshakeResultCode code)
    {
        Trace("TSEModule.HandshakeFailed(): " + code);
        End(ConnectionState.Disposed, ToCloseReason(code));
    }

    void IConnectionCallback.ReceivedGameLogicMessageFromServer(ArraySegment<byte> data)
    {
        if (isLoginCompleted) Receive(data);
        else if (data is [TSEProtocol.TSE_LOGIN_COMPLETED])
        {
            Trace("TSE Login completed.");
            isLoginCompleted = true;
            CurrentConnectionState = ConnectionState.Opened;
            new Opened { SessionId = SessionId }.Dispatch();
        }
        else
        {
            EngineConsole.Error("TSEModule.ReceivedGameLogicMessageFromServer(): TSE Login failed!");
            End(ConnectionState.Disposed, CloseReason.TSELoginFailed);
        }
    }

    void IConnectionCallback.KickedByServer(KickReason reason, Dictionary<string, string> detail)
    {
        EngineConsole.Warning($"TSEModule.KickedByServer(): {reason} / {string.Join(", ", detail)}");
        var closeReason = (reason, detail.GetValueOrDefault(TSEProtocol.RESULT_KEY)) switch
        {
            (KickReason.ByLogic, TSEProtocol.RESULT_PROTOCOL_VERSION_LOW) => CloseReason.VersionLow,
            (KickReason.ByLogic, TSEProtocol.RESULT_PROTOCOL_VERSION_HIGH) => CloseReason.VersionHigh,
            ( > KickReason.Unknown and < KickReason.Count, _) => CloseReason.Unknown + (int)reason,
            _ => CloseReason.Unknown,
        };
        DropConnection();
        NotifyClosed(IsClosed ? CurrentConnectionState : ConnectionState.Disposed, closeReason, detail);
    }

    void IConnectionCallback.SessionRepairStarted()
    {
        Trace("TSEModule.SessionRepairStarted()");
        if (IsClosed)
        {
            DropConnection();
            return;
        }
        CurrentConnectionState = ConnectionState.Repairing;
        new RepairStarted().Dispatch();
    }

    void IConnectionCallback.SessionRepairSucceeded(long newSessionId)
    {
        Trace("TSEModule.SessionRepairSucceeded(): ");
        CurrentConnectionState = isLoginCompleted ? ConnectionState.Opened : ConnectionState.Opening;
        SessionId = newSessionId;
        new Repaired().DispatchResult(true);
    }

    void IConnectionCallback.SessionRepairFailed(HandshakeResultCode code)
    {
        EngineConsole.Warning("TSEModule.SessionRepairFailed(): " + code);
        var failed = connection;
        if (!IsClosed) new Repaired().DispatchResult(false);
        // A receiver of the message may have opened a new session already.
        if (connection == failed) End(ConnectionState.Disconnected, ToCloseReason(code));
    }

    void IConnectionCallback.DebugLog(LogLevel level, string message)
    {
        if (level < TseLogLevel) return;
        if (level == LogLevel.Warning) EngineConsole.Warning($"[TSE] {Time.LocalNow:T}: {message}");
        else EngineConsole.Info($"[TSE] {Time.LocalNow:T}: {level}: {message}");
    }

    static CloseReason ToCloseReason(HandshakeResultCode code) => code switch
    {
        HandshakeResultCode.FailedToConnect => CloseReason.ConnectionFailed,
        HandshakeResultCode.HandshakeTimeout => CloseReason.ConnectionTimeout,
        HandshakeResultCode.KickedByServer => CloseReason.ServerDeniedInHandshaking,
        _ => CloseReason.UnknownInHandshaking,
    };

    void End(ConnectionState state, CloseReason reason)
    {
        DropConnection();
        if (!IsClosed) NotifyClosed(state, reason);
    }

    void NotifyClosed(ConnectionState state, CloseReason reason, Dictionary<string, string>? details = null)
    {
        CurrentConnectionState = state;
        SessionId = 0;
        new Closed { Reason = reason, Details = details ?? [] }.Dispatch();
        tracker.ReplyInRequestsByChannelClosed();
    }

    void DropConnection()
    {
        connection?.Dispose();
        connection = null;
    }

    /// <summary>Keeps game time at normal speed while the server has to answer, as it runs faster without a window.</summary>
    void KeepPace()
    {
        if (IsOpening || tracker.IsWaiting || connection is { IsWaiting: true }) pace ??= Time.RealPace();
        else
        {
            pace?.Dispose();
            pace = null;
        }
    }

    void Trace(string text)
    {
        if (UseModuleLog) EngineConsole.Info(text);
    }
}
