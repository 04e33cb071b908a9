using System.Security.Cryptography;
using System.Text;
using Engine;
using Newtonsoft.Json;
using Varnok;

namespace Services;

/// <summary>The one account of a data folder. Whoever can read its file can be the player, so only the user can.</summary>
public sealed class PlatformAccount
{
    const int TOKEN_DIGITS = 64;

    public long SerialNumber { get; init; }

    /// <summary>256 bits that prove the account to the game server.</summary>
    public string? Token { get; init; }
    public HashSet<QoSnsType> LinkedNetworks { get; } = [];

    public static string PathIn(string folder) => Path.Combine(folder, "Platform.json");

    public static PlatformAccount Draw() =>
        DrawFor(RandomNumberGenerator.GetInt32(100_000, 1_000_000) * 1_000_000L + RandomNumberGenerator.GetInt32(1_000_000));

    /// <summary>A new token for an account that is there.</summary>
    public static PlatformAccount DrawFor(long serialNumber) =>
        new() { SerialNumber = serialNumber, Token = RandomNumberGenerator.GetHexString(TOKEN_DIGITS, lowercase: true) };

    /// <summary>The account that was saved last; none when there is no file, or one that holds no account.</summary>
    public static PlatformAccount? Read(string folder)
    {
        if (!File.Exists(PathIn(folder))) return null;
        try
        {
            var account = JsonConvert.DeserializeObject<PlatformAccount>(File.ReadAllText(PathIn(folder)));
            return account is { SerialNumber: > 0, Token.Length: TOKEN_DIGITS } ? account : null;
        }
        catch (JsonException)
        {
            // Its message could quote the token.
            return null;
        }
    }

    public void Write(string folder) => SafeFile.Write(PathIn(folder), Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(this)), isSecret: true);
}
