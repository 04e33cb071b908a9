namespace TindralServerEngine;

/// <summary>Where a <see cref="Connection"/> goes, and how patient it is.</summary>
public sealed record ConnectionArgument
{
    /// <summary>One attempt for each entry.</summary>
    public IReadOnlyList<int> ConnectTimeoutMS { get; init; } = [1000, 2000, 3000];
    public int ConnectionFailureWaitMS { get; init; } = 1000;

    /// <summary>How long a handshake waits for its answer.</summary>
    public int CommunicationTimeoutMS { get; init; } = 5000;

    /// <summary>"address:port", or several such lines, of which each handshake draws one.</summary>
    public required string ServerEndpoint { get; init; }
    public string? GameName { get; init; }
    public Dictionary<string, string> LoginParameters { get; init; } = [];
    public bool UseWeakEncryption { get; init; } = true;

    /// <summary>None while weak encryption is off. While it is on, no handshake begins without one.</summary>
    public FrameCipher? Cipher
    {
        get => UseWeakEncryption ? field : null;
        init;
    }
}
