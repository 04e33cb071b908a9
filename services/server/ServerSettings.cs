using TindralServerEngine;

namespace Services;

/// <summary>All that a <see cref="GameServer"/> knows of the world.</summary>
public sealed record ServerSettings(AccountSettings Accounts, FrameCipher Cipher)
{
    /// <summary>At 0 the server takes any port that is free.</summary>
    public int Port { get; init; }
    public ServerLimits Limits { get; init; } = new();

    public Action<string> Log => Accounts.Log;
    public Action<string> Warn => Accounts.Warn;
}
