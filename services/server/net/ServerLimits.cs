namespace Services;

/// <summary>Limits how much of the server's time and memory its peers may take.</summary>
public sealed record ServerLimits
{
    public TimeSpan FirstFrameTime { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>How long a peer may be silent; clients send a sign of life every half minute.</summary>
    public TimeSpan IdleTime { get; init; } = TimeSpan.FromMinutes(2);

    /// <summary>How long a session without a socket waits for its client to come back.</summary>
    public TimeSpan OrphanTime { get; init; } = TimeSpan.FromMinutes(30);

    /// <summary>The most bytes in a message of a peer that has not logged in.</summary>
    public int StrangerFrameBytes { get; init; } = 16 * 1024;
    public int FrameBytes { get; init; } = 4 * 1024 * 1024;
    public int UnacknowledgedCount { get; init; } = 256;
    public int UnacknowledgedBytes { get; init; } = 16 * 1024 * 1024;
    public int SocketCount { get; init; } = 32;
    public int OrphanCount { get; init; } = 32;
}
