using System.Net.Sockets;

namespace Quorin;

/// <summary>A socket channel that uses heartbeats to tell a dead peer from an idle one. Times are <see cref="TimeEx.Time"/>.</summary>
public sealed class TcpChannel : SocketChannel
{
    public const float DEFAULT_HEARTBEAT_PERIOD = 3;
    public const float DEFAULT_HEARTBEAT_THRESHOLD = 9;

    public bool UseHeartBeat { get; set; }

    /// <summary>After this many seconds without sending anything, the channel sends a heartbeat.</summary>
    public float HeartBeatPeriod { get; set; } = DEFAULT_HEARTBEAT_PERIOD;

    /// <summary>After this many seconds without receiving anything, the channel closes.</summary>
    public float HeartBeatThreshold { get; set; } = DEFAULT_HEARTBEAT_THRESHOLD;

    public float LastSentTime { get; private set; }
    public float LastReceivedTime { get; private set; }

    public override bool Initialize(string id, TcpClient tcpClient, bool useHeartBeat)
    {
        UseHeartBeat = useHeartBeat;
        LastSentTime = LastReceivedTime = TimeEx.Time;
        return base.Initialize(id, tcpClient, useHeartBeat);
    }

    private protected override bool Accepts(Signal signal) => signal == Signal.HeartBeat;
    private protected override void OnSent() => LastSentTime = TimeEx.Time;
    private protected override void OnHeard() => LastReceivedTime = TimeEx.Time;

    private protected override void Watch()
    {
        if (!UseHeartBeat) return;
        var now = TimeEx.Time;
        if (now > LastReceivedTime + HeartBeatThreshold) Break("No Heartbeat");
        else if (now > LastSentTime + HeartBeatPeriod) Send(Signal.HeartBeat);
    }
}
