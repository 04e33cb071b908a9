using System.Net.Sockets;
using TindralServerEngine;

namespace Services;

/// <summary>One socket of the server. It belongs to a session once its first frame was good.</summary>
sealed class Peer(Socket socket)
{
    public BufferedTCPStream Stream { get; } = new(socket);
    public Session? Session { get; set; }

    /// <summary>When the socket came or, later, its last whole frame; in the milliseconds of <see cref="Environment.TickCount64"/>.</summary>
    public long HeardAt { get; set; } = Environment.TickCount64;
    public bool IsClosed { get; private set; }

    /// <summary>What the socket takes at once is still sent. The session stays, for a repair.</summary>
    public void Close()
    {
        if (IsClosed) return;
        IsClosed = true;
        Stream.DoSend();
        Stream.Dispose();
        if (Session?.Peer == this) Session.Peer = null;
    }
}
