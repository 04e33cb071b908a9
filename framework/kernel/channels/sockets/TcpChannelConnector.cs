namespace Quorin;

/// <summary>Connects to a host and port. Sends <see cref="Connected"/> after each attempt that is not cancelled.</summary>
public sealed class TcpChannelConnector : ChannelConnector
{
    public class Connected : Outcome;

    public string TargetHost { get; set; } = "";
    public bool UseHeartBeat { get; set; } = true;

    public bool InitiateConnect() => InitiateConnect(TargetHost, TargetPort, TargetId, UseHeartBeat);

    /// <summary>Starts to connect; false while an earlier attempt is still running.</summary>
    public bool InitiateConnect(string host, int port, string id, bool useHeartBeat)
    {
        if (!CanBegin()) return false;
        TargetHost = host;
        UseHeartBeat = useHeartBeat;
        Begin(host, port, id, useHeartBeat, new Connected());
        return true;
    }
}
