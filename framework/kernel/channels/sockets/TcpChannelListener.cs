using System.Collections;
using System.Net;
using System.Net.Sockets;

namespace Quorin;

/// <summary>
/// A module that accepts connections. Each becomes a <see cref="TcpChannel"/> named after the listener, such as "Dev-00000". Register it on
/// a cord that polls. Its messages have <see cref="ListenerName"/> as filter.
/// </summary>
public class TcpChannelListener : Module
{
    static int seq;

    Cord? curCord;
    Chore? listenChore;
    TcpListener? tcpListener;

    public class Listening : MessageBase
    {
        public bool Success;
    }

    public class Connected : MessageBase
    {
        public string ListenerName = "";
        public TcpChannel Channel = null!;
    }

    public class Closed : MessageBase
    {
        public string ListenerName = "";
    }

    /// <summary>Asks the listener to close one channel, and to tell its far end.</summary>
    public class KickCall : MessageBase
    {
        public string ChannelId = "";
    }

    public bool IsListening => tcpListener != null;
    public bool IsOpening => listenChore != null;
    public string ListenerName { get; private set; } = "";
    public int Port { get; private set; }
    public string HostName => Dns.GetHostName();
    public IPAddress Address { get; private set; } = IPAddress.Loopback;
    public bool UseHeartBeat { get; private set; }

    public override void OnRegistered() => curCord = Cord.Current;

    public override void OnUnregistering()
    {
        Stop();
        curCord = null;
    }

    /// <summary>Opens the port in the cord's next pass. <see cref="Listening"/> tells whether that worked.</summary>
    /// <param name="address">The address to listen on; null accepts only this machine. Nothing checks who connects.</param>
    public void Listen(string name, int port, bool useHeartBeat, IPAddress? address = null)
    {
        var refusal = IsOpening ? "Already Opening."
            : IsListening ? "Already Listening."
            : curCord == null ? "Register module first."
            : name.IsNullOrEmpty() ? "ListenerName Invalid: " + name
            : port is < 1 or > IPEndPoint.MaxPort ? "Port Invalid: " + port
            : null;
        if (refusal != null)
        {
            EngineConsole.Error("TcpChannelListener.Listen(): " + refusal);
            return;
        }
        ListenerName = name;
        Port = port;
        UseHeartBeat = useHeartBeat;
        Address = address ?? IPAddress.Loopback;
        listenChore = Chore.Execute(Open());
    }

    /// <summary>Stops accepting connections. Open channels stay open.</summary>
    public void Stop()
    {
        listenChore?.Cancel();
        listenChore = null;
        if (tcpListener == null) return;
        tcpListener.Dispose();
        tcpListener = null;
        Cord.Dispatch(new Closed { ListenerName = ListenerName }, ListenerName);
    }

    public void DisconnectAll()
    {
        foreach (var channel in Cord.GetCurrentChannelMaster().AllChannels)
            if (channel.Name.StartsWith(ListenerName + "-", StringComparison.Ordinal))
                channel.Close(gracefully: false);
    }

    public void DumpLocalAddresses() =>
        EngineConsole.Info(HostName + string.Concat(Dns.GetHostAddresses(HostName).Select(address => " / " + address)));

    /// <summary>Accepts the waiting connections. If one fails, the exception is logged and the next pass continues.</summary>
    public override void Update()
    {
        while (tcpListener?.Pending() == true)
        {
            var client = tcpListener.AcceptTcpClient();
            var channel = new TcpChannel();
            if (channel.Initialize($"{ListenerName}-{Interlocked.Increment(ref seq) - 1:D5}", client, UseHeartBeat))
                Cord.Dispatch(new Connected { ListenerName = ListenerName, Channel = channel }, ListenerName);
            else client.Dispose();
        }
    }

    IEnumerator Open()
    {
        yield return null;
        var listener = new TcpListener(Address, Port);
        try
        {
            listener.Start();
            listener.Server.Blocking = false;
            tcpListener = listener;
        }
        catch (SocketException problem)
        {
            listener.Dispose();
            EngineConsole.Error($"Nothing can listen on port {Port}: {problem.Message}");
        }
        listenChore = null;
        Cord.Dispatch(new Listening { Success = IsListening }, ListenerName);
    }

    [Handler]
    void Handler(KickCall msg)
    {
        if (curCord.GetChannelMaster().Find(msg.ChannelId) is { } channel) channel.Close(gracefully: true);
        else EngineConsole.Error("TcpChannelListener.Handler(KickCall): No such Channel: " + msg.ChannelId);
    }
}
