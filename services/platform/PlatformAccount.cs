using System.Security.Cryptography;
using System.Text;
using Engine;
using Newtonsoft.Json;
using Varnok;

namespace Services;

/// <summary>The one account of a data folder. Whoever can read its file can play as its owner, so only the user may read it.</summary>
public sealed class PlatformAccount
{
    const int TOKEN_DIGITS = 64;

    public long SerialNumber { get; init; }

    /// <summary>The secret that proves to the game server whose account it is: 256 bits.</summary>
    public string? Token { get; init; }
    public HashSet<QoSnsType> LinkedNetworks { get; } = [];

    public static string PathIn(string folder) => Path.Combine(folder, "Platform.json");

    public static PlatformAccount Draw() =>
        DrawFor(RandomNumberGenerator.GetInt32(100_000, 1_000_000) * 1_000_000L + RandomNumberGenerator.GetInt32(1_000_000));

    /// <summary>Makes a new token for an existing account.</summary>
    public static PlatformAccount DrawFor(long serialNumber) =>
        new() { SerialNumber = serialNumber, Token = RandomNumberGenerator.GetHexString(TOKEN_DIGITS, lowercase: true) };

    /// <summary>Reads the account that was saved last; null when there is no file, or none with an account in it.</summary>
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
            // Not logged, since the exception's message could quote the token.
            return null;
        }
    }

    public void Write(string folder) => SafeFile.Write(PathIn(folder), Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(this)), isSecret: true);
}
