namespace TindralServerEngine;

/// <summary>The server's address and the time limits of a <see cref="Connection"/>.</summary>
public sealed record ConnectionArgument
{
    /// <summary>The time limits in milliseconds, one for each attempt to connect.</summary>
    public IReadOnlyList<int> ConnectTimeoutMS { get; init; } = [1000, 2000, 3000];
    public int ConnectionFailureWaitMS { get; init; } = 1000;

    /// <summary>How many milliseconds a handshake waits for its answer.</summary>
    public int CommunicationTimeoutMS { get; init; } = 5000;

    /// <summary>The server as "address:port", or several on separate lines, of which each handshake picks one at random.</summary>
    public required string ServerEndpoint { get; init; }
    public string? GameName { get; init; }
    public Dictionary<string, string> LoginParameters { get; init; } = [];
    public bool UseWeakEncryption { get; init; } = true;

    /// <summary>The cipher of the frames; null while weak encryption is off. While it is on, handshakes fail without a cipher.</summary>
    public FrameCipher? Cipher
    {
        get => UseWeakEncryption ? field : null;
        init;
    }
}
