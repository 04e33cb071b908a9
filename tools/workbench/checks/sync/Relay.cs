using System.Net;
using System.Net.Sockets;

namespace Workbench;

/// <summary>A bad connection between the game and its server: it passes bytes on, holds replies back, and breaks after any byte.</summary>
sealed class Relay : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly Lock gate = new();
    long bytesLeft = long.MaxValue;

    /// <summary>Raised when the connection is broken, on one of the relay's threads.</summary>
    public event Action? WasCut;

    public TimeSpan ReplyDelay { get; set; }

    /// <summary>Lets all new connections of the game lead through the relay to its server.</summary>
    public void Interpose()
    {
        var server = IPEndPoint.Parse(GameSystem.Config["ServerIp"]!);
        listener.Start();
        GameSystem.Config.Set("ServerIp", $"{listener.LocalEndpoint}");
        Run(() =>
        {
            while (true) Join(listener.AcceptSocket(), server);
        });
    }

    /// <summary>Breaks the connection after so many more bytes in either direction; both ends then lose their socket.</summary>
    public void CutAfter(int bytes)
    {
        lock (gate) bytesLeft = bytes;
    }

    public void Dispose() => listener.Dispose();

    /// <summary>Does work on a thread of its own, until a socket that it uses is gone.</summary>
    static void Run(Action work, Action? end = null) => new Thread(() =>
    {
        try
        {
            work();
        }
        catch (Exception lost) when (lost is SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // Sockets end with these exceptions.
        }
        end?.Invoke();
    }) { IsBackground = true }.Start();

    void Join(Socket game, IPEndPoint address)
    {
        var server = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        game.NoDelay = true;
        Run(() =>
        {
            server.Connect(address);
            Run(() => Pass(server, game, isReply: true), Close);
            Pass(game, server, isReply: false);
        }, Close);

        void Close()
        {
            game.Dispose();
            server.Dispose();
        }
    }

    void Pass(Socket from, Socket to, bool isReply)
    {
        var buffer = new byte[4096];
        while (from.Receive(buffer) is > 0 and var count)
        {
            if (isReply && ReplyDelay > TimeSpan.Zero) Thread.Sleep(ReplyDelay);
            var passing = Admit(count);
            to.Send(buffer.AsSpan(0, passing));
            if (passing == count) continue;
            WasCut?.Invoke();
            return;
        }
    }

    int Admit(int count)
    {
        lock (gate)
        {
            var passing = (int)Math.Min(count, bytesLeft);
            bytesLeft = passing < count ? long.MaxValue : bytesLeft - count;
            return passing;
        }
    }
}
