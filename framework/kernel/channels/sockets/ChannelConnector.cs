using System.Collections;
using System.Net.Sockets;

namespace Quorin;

/// <summary>Opens a <see cref="TcpChannel"/> without blocking, and reports the outcome by a message to the loop that asked.</summary>
public abstract class ChannelConnector
{
    TcpClient? tcpClient;
    Chore? connectChore;
    IDisposable? realPace;

    /// <summary>Tells whether the channel was opened, with <see cref="TargetId"/> as filter.</summary>
    public abstract class Outcome : MessageBase
    {
        public bool Success;
        public TcpChannel? Channel;
        public string? ErrorMessage;
    }

    public int TargetPort { get; set; }

    /// <summary>The name that the new channel gets.</summary>
    public string TargetId { get; set; } = "";
    public TcpChannel? Channel { get; private set; }
    public bool IsConnecting => connectChore != null;

    /// <summary>Gives up the attempt without sending a message. A channel that is already open stays open.</summary>
    public void Cancel()
    {
        connectChore?.Cancel();
        EndAttempt();
    }

    private protected bool CanBegin()
    {
        if (IsConnecting) EngineConsole.Warning($"{GetType().Name}.InitiateConnect(): Already trying to connect");
        return !IsConnecting;
    }

    private protected void Begin(string host, int port, string id, bool useHeartBeat, Outcome outcome)
    {
        TargetPort = port;
        TargetId = id;
        Channel = null;
        realPace = Time.RealPace();
        connectChore = Chore.Create(Connect(host, useHeartBeat, outcome));
        connectChore.Execute();
    }

    IEnumerator Connect(string host, bool useHeartBeat, Outcome outcome)
    {
        var client = tcpClient = new TcpClient();
        var connecting = ConnectAsync(client, host, TargetPort);
        do yield return null;
        while (!connecting.IsCompleted);

        outcome.ErrorMessage = connecting.Exception?.GetBaseException().Message;
        var channel = new TcpChannel();
        if (connecting.IsCompletedSuccessfully && channel.Initialize(TargetId, client, useHeartBeat))
        {
            Channel = channel;
            tcpClient = null;
        }
        EndAttempt();
        outcome.Success = Channel != null;
        outcome.Channel = Channel;
        Cord.Dispatch(outcome, TargetId);
    }

    /// <summary>Connects. As this is async, even an address that is refused at once fails the task instead of throwing here.</summary>
    static async Task ConnectAsync(TcpClient client, string host, int port) => await client.ConnectAsync(host, port).ConfigureAwait(false);

    void EndAttempt()
    {
        connectChore = null;
        tcpClient?.Dispose();
        tcpClient = null;
        realPace?.Dispose();
    }
}
