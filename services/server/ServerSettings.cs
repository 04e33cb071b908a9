using TindralServerEngine;

namespace Services;

/// <summary>Everything that a <see cref="GameServer"/> is given at its start.</summary>
public sealed record ServerSettings(AccountSettings Accounts, FrameCipher Cipher)
{
    /// <summary>The port to listen on; 0 takes any free one.</summary>
    public int Port { get; init; }
    public ServerLimits Limits { get; init; } = new();

    public Action<string> Log => Accounts.Log;
    public Action<string> Warn => Accounts.Warn;
}
