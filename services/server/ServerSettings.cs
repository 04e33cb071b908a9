using TindralServerEngine;

namespace Services;

/// <summary>All that a <see cref="GameServer"/> knows of the world.</summary>
/// <param name="Log">Called on the server's thread.</param>
public sealed record ServerSettings(AccountSettings Accounts, FrameCipher Cipher, Action<string> Log)
{
    /// <summary>0 takes any that is free.</summary>
    public int Port { get; init; }
    public ServerLimits Limits { get; init; } = new();
}
