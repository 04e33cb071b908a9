using System.Net;
using System.Net.Sockets;
using TindralServerEngine;

namespace Services;

/// <summary>Accepts sockets, moves their bytes, and closes those that exceed a limit. Only programs on this machine can connect.</summary>
sealed class Listener : IDisposable
{
    /// <summary>The longest wait in one pass, and so the delay with which the server notices a limit or its own end.</summary>
    static readonly TimeSpan passTime = TimeSpan.FromMilliseconds(40);

    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    readonly List<Peer> peers = [];
    readonly List<Socket> readable = [], writable = [];
    readonly ServerSettings settings;

    /// <summary>Throws a <see cref="SocketException"/> when the port is taken.</summary>
    public Listener(ServerSettings settings)
    {
        this.settings = settings;
        try
        {
            socket.Bind(new IPEndPoint(IPAddress.Loopback, settings.Port));
            socket.Listen();
        }
        catch (SocketException)
        {
            socket.Dispose();
            throw;
        }
        socket.Blocking = false;
        Endpoint = (IPEndPoint)socket.LocalEndPoint!;
    }

    public IPEndPoint Endpoint { get; }

    ServerLimits Limits => settings.Limits;

    public void WaitForTraffic()
    {
        readable.Clear();
        writable.Clear();
        readable.Add(socket);
        foreach (var peer in peers)
        {
            if (peer.IsClosed) continue;
            readable.Add(peer.Stream.Socket);
            if (peer.Stream.IsSending) writable.Add(peer.Stream.Socket);
        }
        Socket.Select(readable, writable, checkError: null, passTime);
    }

    /// <summary>Serves every socket once; to be called after <see cref="WaitForTraffic"/>.</summary>
    public void Pass(Sessions sessions)
    {
        if (readable.Contains(socket)) Accept();
        foreach (var peer in peers)
        {
            try
            {
                if (!peer.IsClosed) Serve(peer, sessions);
            }
            catch (Exception problem)
            {
                // Whatever one peer causes, the others are still served.
                if (problem is IOException) settings.Log("A peer is dropped: " + problem.Message);
                else settings.Warn("A peer is dropped: " + problem);
                peer.Close();
            }
        }
        peers.RemoveAll(peer => peer.IsClosed);
    }

    public void Dispose()
    {
        socket.Dispose();
        peers.ForEach(peer => peer.Close());
    }

    void Accept()
    {
        try
        {
            var accepted = socket.Accept();
            accepted.Blocking = false;
            accepted.NoDelay = true;
            peers.Add(new Peer(accepted));
        }
        catch (SocketException problem)
        {
            settings.Log("A socket was lost before it was accepted: " + problem.Message);
        }
        // The oldest peer that isn't logged in makes room, perhaps the new one: a crowd neither locks players out nor throws them out.
        if (peers.Count > Limits.SocketCount) peers.Find(peer => peer.Session is not { IsLoggedIn: true })?.Close();
    }

    void Serve(Peer peer, Sessions sessions)
    {
        var stream = peer.Stream;
        var isLost = readable.Contains(stream.Socket) && BufferedTCPStream.IsLoss(stream.DoReceive());
        while (!peer.IsClosed)
        {
            var length = MessageEncoding.NextLength(stream);
            if (length > (peer.Session is { IsLoggedIn: true } ? Limits.FrameBytes : Limits.StrangerFrameBytes))
                throw new IOException($"It announces a frame of {length} bytes.");
            if (!MessageEncoding.TryGetNextMessage(settings.Cipher, stream, out var type, out var payload)) break;
            peer.HeardAt = Environment.TickCount64;
            sessions.Receive(peer, (MessageTypeCS)type, payload);
        }
        if (peer.IsClosed) return;

        var patience = peer.Session == null ? Limits.FirstFrameTime : Limits.IdleTime;
        if (isLost || BufferedTCPStream.IsLoss(stream.DoSend())) peer.Close();
        else if (stream.IsClogged) throw new IOException("It does not read.");
        else if (Environment.TickCount64 - peer.HeardAt > patience.TotalMilliseconds) throw new IOException("It is silent.");
    }
}
