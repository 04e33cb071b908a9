/*
 * Finds a server, connects over TCP and makes the first exchange on a separate thread while the
 * owner polls. The constructor starts Run, which builds the first frame, picks an endpoint,
 * connects, and lets Greet send the frame and judge the answer. Expected failures travel up as
 * FailureException, and Run turns each into a result code. The outcome crosses to the owner
 * through a field guarded by resultLock. The owner either takes it with TryGetResult or gives up
 * with DisposeResult.
 */
using System.Net;
using System.Net.Sockets;

namespace TindralServerEngine;

public enum HandshakeResultCode { Success, FailedToConnect, HandshakeTimeout, KickedByServer, Unknown }

/// <summary>One attempt to open or repair a session. Has its own thread, because finding the server and connecting to it block.</summary>
public sealed class BackgroundHandshake
{
    internal const string ENDPOINT_FORM = "ServerEndpoint는 '주소:포트' 형식이어야 합니다.";

    readonly ConnectionArgument arg;
    readonly CS_RepairSession? repair;
    readonly Logger log;
    readonly Lock resultLock = new();
    Result? result;
    /// <summary>
    /// Written under resultLock, but volatile because the connect loop, the wait loop and Warn read
    /// it without the lock.
    /// </summary>
    volatile bool disposeResult;

    /// <summary>The result of an attempt. After a success, the receiver has to dispose of the stream.</summary>
    public sealed record Result(HandshakeResultCode Code)
    {
        /// <summary>
        /// Set only with Success; for other codes Run closes the socket itself.
        /// </summary>
        public BufferedTCPStream? Stream { get; init; }
        public SC_LoginOK Session { get; init; }
        public SC_YouAreKicked Kick { get; init; }
    }

    /// <param name="repair">The session to continue; null to open a new one.</param>
    public BackgroundHandshake(ConnectionArgument arg, CS_RepairSession? repair, Logger log)
    {
        this.arg = arg;
        this.repair = repair;
        this.log = log;
        log.Verbose("AsyncHandshake 백그라운드 스레드를 시작하기 전");
        // Started last, because Run reads the fields assigned above. A background thread doesn't
        // keep the process alive.
        new Thread(Run) { IsBackground = true, Name = "Handshake" }.Start();
    }

    /// <summary>Returns the result, or null while the attempt still runs.</summary>
    public Result? TryGetResult()
    {
        lock (resultLock) return result;
    }

    /// <summary>Abandons the attempt, and closes its connection even if it opens later.</summary>
    public void DisposeResult()
    {
        // TryGetResult leaves the result in place, so a call after taking over the stream would
        // close it. Connection therefore drops its reference to the handshake as soon as it has a
        // result.
        lock (resultLock)
        {
            result?.Stream?.Dispose();
            result = null;
            disposeResult = true;
        }
    }

    void Run()
    {
        log.Verbose("AsyncHandshake 백그라운드 스레드 시작");
        BufferedTCPStream? stream = null;
        Result outcome;
        try
        {
            // Built before connecting, so that a missing key or game name fails without opening a
            // socket.
            var firstFrame = FirstFrame();
            var (address, port) = ParseEndpoint();
            stream = new BufferedTCPStream(Connect(address, port));
            outcome = Greet(stream, firstFrame);
        }
        catch (FailureException failure)
        {
            outcome = new(failure.Code);
        }
        catch (Exception problem)
        {
            Warn("AsyncHandshake 백그라운드 스레드에서 모르는 예외 발생: " + problem.Message);
            outcome = new(HandshakeResultCode.Unknown);
        }
        lock (resultLock)
        {
            // Deciding under the lock leaves no gap: if DisposeResult came first, the stream is
            // closed here; if it comes later, it finds the stream in result. A kick or timeout has
            // no stream in its outcome, so its socket is closed here too.
            if (disposeResult || outcome.Stream == null) stream?.Dispose();
            if (!disposeResult) result = outcome;
        }
        log.Verbose("AsyncHandshake 백그라운드 스레드 종료");
    }

    byte[] FirstFrame()
    {
        if (arg is { UseWeakEncryption: true, Cipher: null }) throw Failure(HandshakeResultCode.Unknown, "There is no key for this server.");
        if (repair is { } session) return MessageEncoding.ToServer(arg.Cipher, session);
        if (arg.GameName == null) throw Failure(HandshakeResultCode.Unknown, "GameName이 설정되어 있지 않습니다.");
        return MessageEncoding.ToServer(arg.Cipher, new CS_Login(CS_Login.TRANSPORT_VERSION, arg.GameName, arg.LoginParameters));
    }

    (string Address, int Port) ParseEndpoint()
    {
        // "a:1\nb:2" gives two candidates, and one is drawn. An entry must split into exactly two
        // parts at its colons, so "a" and a bare IPv6 address are both refused.
        var lines = arg.ServerEndpoint.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        // Doesn't use the game's random numbers: a game with a fixed seed must not depend on connections.
        if (lines.Length == 0 || lines[System.Random.Shared.Next(lines.Length)].Split(':') is not [var address, var portText])
            throw Failure(HandshakeResultCode.FailedToConnect, ENDPOINT_FORM);
        // Parsing as ushort limits the port to 0 to 65535; "70000" fails.
        return ushort.TryParse(portText, out var port) ? (address, port) : throw Failure(HandshakeResultCode.FailedToConnect, "포트 파싱 실패.");
    }

    IPAddress DnsLookup(string address)
    {
        log.Info($"DNS 조회 시작: [{address}]");
        var found = address is "localhost" or "127.0.0.1" ? [IPAddress.Loopback] : Dns.GetHostAddresses(address);
        foreach (var one in found) log.Info("ㄴ " + one);
        // Only the first address is tried, in every attempt.
        return found.FirstOrDefault() ?? throw Failure(HandshakeResultCode.FailedToConnect, "ipHostEntry.AddressList.Length == 0");
    }

    Socket Connect(string address, int port)
    {
        var resolved = DnsLookup(address);
        log.Info($"접속을 시도합니다: {address}:{port} -> {resolved}");
        // Each time limit allows one attempt, and each failure is followed by a wait. With the
        // defaults that is at most about 1+1+2+1+3+1 = 9 seconds. TakeWhile checks for abandonment
        // before each attempt, but doesn't interrupt one that is running.
        foreach (var timeout in arg.ConnectTimeoutMS.TakeWhile(_ => !disposeResult))
        {
            var socket = new Socket(resolved.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            log.Verbose("접속을 시작합니다");
            try
            {
                using var patience = new CancellationTokenSource(timeout);
                log.Verbose($"접속을 기다리는 중 ({timeout}ms 남음)");
                // Blocks this thread. GetResult rethrows the original exception, not an
                // AggregateException, so the filter below can match a refusal or an expired time
                // limit.
                socket.ConnectAsync(resolved, port, patience.Token).AsTask().GetAwaiter().GetResult();
                log.Info("접속 성공");
                return socket;
            }
            catch (Exception problem) when (problem is SocketException or OperationCanceledException)
            {
                log.Verbose("접속 실패, 재시도할 수 있습니다");
                socket.Dispose();
                Thread.Sleep(arg.ConnectionFailureWaitMS);
            }
        }
        log.Info("접속 최종 실패");
        throw new FailureException(HandshakeResultCode.FailedToConnect);
    }

    Result Greet(BufferedTCPStream stream, byte[] firstFrame)
    {
        // Without this, DoReceive could block past the deadline. Connection goes on using the
        // socket in this mode.
        stream.Socket.Blocking = false;
        log.Verbose("첫 패킷을 보내려고 함");
        // Only queues the frame; DoSend in WaitForNextMessage sends it.
        stream.Send(firstFrame);
        log.Verbose("첫 패킷을 보내고 응답을 기다리는 중");
        var (type, payload) = WaitForNextMessage(stream);
        log.Info("서버의 응답을 받았습니다:" + type);
        switch (type)
        {
            case MessageTypeSC.SwappedOut:
                log.Info("서버가 SwappedOut을 보냈습니다. 종료 중인 것 같습니다. HandshakeTimeout으로 처리합니다.");
                return new(HandshakeResultCode.HandshakeTimeout);
            case MessageTypeSC.YouAreKicked:
                return new(HandshakeResultCode.KickedByServer) { Kick = MessageEncoding.DecodeMessage<SC_YouAreKicked>(payload) };
            // The answer must fit the request: RepairSessionOK after a login, or LoginOK after a
            // repair, falls through to default.
            case MessageTypeSC.RepairSessionOK when repair is { } session:
                var id = MessageEncoding.DecodeMessage<SC_RepairSessionOK>(payload).SessionId;
                // The answer brings only an ID, so the secret is carried over. Connection replaces
                // the null PublicIP with the one it already knows.
                return new(HandshakeResultCode.Success) { Stream = stream, Session = new(id, session.SessionSecret, PublicIP: null) };
            case MessageTypeSC.LoginOK when repair == null:
                return new(HandshakeResultCode.Success) { Stream = stream, Session = MessageEncoding.DecodeMessage<SC_LoginOK>(payload) };
            default:
                throw Failure(HandshakeResultCode.Unknown, "서버가 기대하지 않은 응답을 보냈습니다..;; - " + type);
        }
    }

    (MessageTypeSC Type, byte[] Payload) WaitForNextMessage(BufferedTCPStream stream)
    {
        var deadline = Environment.TickCount64 + arg.CommunicationTimeoutMS;
        while (Environment.TickCount64 < deadline && !disposeResult)
        {
            // The single | makes DoReceive run even if sending failed. The frame is then looked
            // for before isLost is checked, so an answer sent just before the server closed still
            // counts.
            var isLost = BufferedTCPStream.IsLoss(stream.DoSend()) | BufferedTCPStream.IsLoss(stream.DoReceive());
            if (MessageEncoding.TryGetNextMessage(arg.Cipher, stream, out var type, out var payload)) return ((MessageTypeSC)type, payload);
            if (isLost) throw Failure(HandshakeResultCode.Unknown, "The server hung up without an answer. Do both ends have the same key?");
            // Sleeps until data arrives, but at most 50 ms, so that the deadline and abandonment
            // are noticed soon.
            stream.Socket.Poll(TimeSpan.FromMilliseconds(50), SelectMode.SelectRead);
        }
        throw new FailureException(HandshakeResultCode.HandshakeTimeout);
    }

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers can write throw inside
    /// expressions.
    /// </summary>
    FailureException Failure(HandshakeResultCode code, string warning)
    {
        Warn(warning);
        return new FailureException(code);
    }

    /// <summary>Logs a warning, unless the attempt has been abandoned.</summary>
    void Warn(string text)
    {
        if (!disposeResult) log.Warning(text);
    }

    sealed class FailureException(HandshakeResultCode code) : Exception
    {
        public HandshakeResultCode Code => code;
    }
}
