using System.Net.Sockets;
using TindralServerEngine;

namespace Services;

/// <summary>One socket of the server. It belongs to a session once its first message was accepted.</summary>
sealed class Peer(Socket socket)
{
    public BufferedTCPStream Stream { get; } = new(socket);
    public Session? Session { get; set; }

    /// <summary>When the socket was opened or, later, when its last whole message came, as <see cref="Environment.TickCount64"/>.</summary>
    public long HeardAt { get; set; } = Environment.TickCount64;
    public bool IsClosed { get; private set; }

    /// <summary>Closes the socket after sending what it takes at once. Its session stays, for a client that comes back.</summary>
    public void Close()
    {
        if (IsClosed) return;
        IsClosed = true;
        Stream.DoSend();
        Stream.Dispose();
        if (Session?.Peer == this) Session.Peer = null;
    }
}
