namespace Quorin;

/// <summary>Connects to a server by its name. The channel that it opens is a <see cref="TcpChannel"/> with heartbeats.</summary>
public sealed class PipeChannelConnector : ChannelConnector
{
    public class Connected : Outcome;

    public string ServerName { get; set; } = "";

    public bool InitiateConnect() => InitiateConnect(ServerName, TargetPort, TargetId);

    /// <summary>Starts to connect; false while an earlier attempt is still running.</summary>
    public bool InitiateConnect(string serverName, int port, string id)
    {
        if (!CanBegin()) return false;
        ServerName = serverName;
        Begin(serverName, port, id, useHeartBeat: true, new Connected());
        return true;
    }
}
