using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace Quorin;

/// <summary>
/// Sends and receives packets over a connected socket. Each packet is its length (32 bits, little-endian) followed by its bytes; a negative
/// length is a signal. The socket never blocks: <see cref="Update"/> reads what has arrived, and writes what the socket did not take at
/// once. Any thread may call <see cref="Send(Packet)"/> and <see cref="Close"/>.
/// </summary>
public abstract class SocketChannel : IChannel, IDisposable
{
    public const int HEADER_SIZE = Packet.HEADER_SIZE;
    public const int MAX_FRAME_SIZE = 16 * 1024 * 1024;

    /// <summary>How many packets one update reads at most, so that a peer that sends without end can't block the loop.</summary>
    const int MAX_FRAMES_PER_UPDATE = 1000;

    readonly Lock lockObj = new();
    readonly Queue<Frame> sendingFrames = [];
    readonly byte[] headerBuffer = new byte[HEADER_SIZE];
    volatile State curState;
    ChannelMaster master = null!;
    IDisposable? realPace;
    Packet? currentPacket;
    int bufferReadCount, writtenCount;

    public enum Signal { Close = -1, HeartBeat = -2 }
    public enum State { Closed, Opened, Closing, ClosingGracefully, ClosedGracefully }

    /// <summary>What is sent as one unit: a packet, or a signal without body.</summary>
    readonly record struct Frame(int Header, Packet? Body);

    public string Name { get; private set; } = "";
    public TcpClient? TcpClient { get; private set; }
    public Socket? Socket => TcpClient?.Client;
    public EndPoint? Remote => Socket?.RemoteEndPoint;
    public Action<Packet>? Received { get; set; }

    /// <summary>Why the channel was closed; empty while it is open, and when one of its ends asked for that.</summary>
    public string ClosingReason { get; private set; } = "";

    public bool IsConnected => curState == State.Opened;
    public bool IsClosing => curState is not (State.Opened or State.Closed);
    public bool UpdateRequired => true;

    static PacketPool Pool => GameSystem.PacketPool;

    public static string DumpString(byte[] data) => MessageProtocol.DumpString(data);

    /// <summary>Takes over a connected client, and adds the channel to those of the calling thread.</summary>
    public virtual bool Initialize(string id, TcpClient tcpClient, bool useHeartBeat)
    {
        Name = id;
        if (!tcpClient.Connected) return false;
        TcpClient = tcpClient;
        tcpClient.NoDelay = true;
        tcpClient.Client.Blocking = false;
        realPace = Time.RealPace();
        curState = State.Opened;
        master = Cord.GetCurrentChannelMaster();
        master.Register(this);
        return true;
    }

    public bool Send(Packet packet)
    {
        var isTooLarge = packet.Length > MAX_FRAME_SIZE;
        if (!isTooLarge && Send(new Frame((int)packet.Length, packet))) return true;
        EngineConsole.Warning($"{GetType().Name}.Send(): {(isTooLarge ? "Packet too large: " + packet.Length : "Not Connected")}");
        return false;
    }

    public void Close(bool gracefully)
    {
        lock (lockObj)
        {
            if (!gracefully && curState != State.Closed) curState = State.Closing;
            if (curState != State.Opened) return;
            curState = State.ClosingGracefully;
            sendingFrames.Enqueue(new Frame((int)Signal.Close, Body: null));
            Write();
        }
    }

    public void Update()
    {
        if (curState == State.Closed) return;
        lock (lockObj) Write();
        var frameCount = 0;
        while (IsConnected && frameCount < MAX_FRAMES_PER_UPDATE && ReadFrame()) frameCount++;
        if (curState is State.Opened or State.ClosingGracefully) Watch();
        if (curState is not (State.Closing or State.ClosedGracefully)) return;
        Dispose();
        master.Unregister(this);
    }

    /// <summary>Releases the socket and all packets at once. Only for the thread that updates the channel.</summary>
    public void Dispose()
    {
        lock (lockObj)
        {
            curState = State.Closed;
            TcpClient?.Dispose();
            TcpClient = null;
            realPace?.Dispose();
            while (sendingFrames.Count > 0) EndFrame();
            if (currentPacket != null) Pool.Despawn(currentPacket);
            currentPacket = null;
        }
        GC.SuppressFinalize(this);
    }

    /// <summary>Whether this kind of channel knows the signal.</summary>
    private protected virtual bool Accepts(Signal signal) => false;

    private protected virtual void OnSent() { }
    private protected virtual void OnHeard() { }

    /// <summary>Called once in each update, after reading.</summary>
    private protected virtual void Watch() { }

    private protected void Send(Signal signal) => Send(new Frame((int)signal, Body: null));

    private protected void Break(string reason)
    {
        lock (lockObj)
        {
            ClosingReason = reason;
            curState = State.Closing;
        }
    }

    bool Send(Frame frame)
    {
        lock (lockObj)
        {
            if (!IsConnected) return false;
            OnSent();
            sendingFrames.Enqueue(frame);
            Write();
            return true;
        }
    }

    /// <summary>Sends the waiting frames in order, as far as the socket takes them. The caller must hold the lock.</summary>
    void Write()
    {
        Span<byte> header = stackalloc byte[HEADER_SIZE];
        while (curState is State.Opened or State.ClosingGracefully && sendingFrames.TryPeek(out var frame))
        {
            BinaryPrimitives.WriteInt32LittleEndian(header, frame.Header);
            Span<byte> body = frame.Body == null ? [] : frame.Body.Buffer.AsSpan(0, frame.Header);
            var rest = writtenCount < HEADER_SIZE ? header[writtenCount..] : body[(writtenCount - HEADER_SIZE)..];
            var count = Socket!.Send(rest, SocketFlags.None, out var error);
            if (error != SocketError.Success)
            {
                // The peer has left, but what it sent before is still to be read. Reading will notice the end, too.
                if (error != SocketError.WouldBlock && !(IsConnected && IsPeerGone(error))) Fail(error);
                return;
            }
            writtenCount += count;
            if (writtenCount < HEADER_SIZE + body.Length) continue;
            EndFrame();
            if (frame.Header == (int)Signal.Close) curState = State.ClosedGracefully;
        }
    }

    void EndFrame()
    {
        writtenCount = 0;
        if (sendingFrames.Dequeue().Body is { } body) Pool.Despawn(body);
    }

    /// <summary>Reads one frame; false when it has not arrived completely.</summary>
    bool ReadFrame()
    {
        if (currentPacket == null)
        {
            if (!Fill(headerBuffer)) return false;
            var length = BinaryPrimitives.ReadInt32LittleEndian(headerBuffer);
            if (length is < 0 or > MAX_FRAME_SIZE)
            {
                Obey((Signal)length);
                return true;
            }
            currentPacket = Pool.Spawn(Math.Max(length, Packet.DEFAULT_CAPACITY));
            currentPacket.SetLength(length);
        }
        var packet = currentPacket;
        if (!Fill(packet.Buffer.AsSpan(0, (int)packet.Length))) return false;
        currentPacket = null;
        try
        {
            Received?.Invoke(packet);
        }
        finally
        {
            Pool.Despawn(packet);
        }
        return true;
    }

    /// <summary>Reads into the buffer, continuing where the last call stopped; true when the buffer is full.</summary>
    bool Fill(Span<byte> buffer)
    {
        while (bufferReadCount < buffer.Length)
        {
            var count = Socket!.Receive(buffer[bufferReadCount..], SocketFlags.None, out var error);
            if (error == SocketError.WouldBlock) return false;
            if (count <= 0)
            {
                Fail(error == SocketError.Success ? SocketError.Shutdown : error);
                return false;
            }
            bufferReadCount += count;
            OnHeard();
        }
        bufferReadCount = 0;
        return true;
    }

    void Obey(Signal signal)
    {
        if (signal == Signal.Close) curState = State.ClosedGracefully;
        else if (!Accepts(signal)) Fail(new InvalidDataException($"{Name} got a frame of length {(int)signal}"));
    }

    static bool IsPeerGone(SocketError error) => error is SocketError.Shutdown or SocketError.ConnectionReset or SocketError.ConnectionAborted;

    void Fail(SocketError error)
    {
        if (IsPeerGone(error)) Break("Peer Closed");
        else Fail(new SocketException((int)error));
    }

    void Fail(Exception problem)
    {
        Break(problem.Message);
        EngineConsole.Exception(problem);
    }
}
