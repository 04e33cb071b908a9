using System.Security.Cryptography;

namespace Services;

/// <summary>Serves the portraits of the neighbours and the player to this machine. A request can only choose from a fixed table.</summary>
static class Portraits
{
    public const string PLAYER = "player";
    const int HASH_BYTES = 6;

    static readonly Dictionary<string, byte[]> pictures = Neighbour.All.Select(neighbour => neighbour.SubId).Append(PLAYER).ToDictionary(PathOf, Read);

    /// <summary>The web server, opened when the first address is asked for; it ends with the program.</summary>
    static readonly Lazy<LoopbackServer> server =
        new(() => new((_, path) => pictures.TryGetValue(path, out var picture) ? new(picture, DateTime.UnixEpoch) : null));

    /// <summary>The address of a portrait. Its hash changes with the picture, so that the game knows when to download it again.</summary>
    public static string AddressOf(string name) =>
        $"{server.Value.Address}{PathOf(name)}?hash={Convert.ToHexStringLower(SHA256.HashData(pictures[PathOf(name)]), 0, HASH_BYTES)}";

    static string PathOf(string name) => $"/{name}.jpg";

    static byte[] Read(string name)
    {
        using var stream = typeof(Portraits).Assembly.GetManifestResourceStream($"Services.neighbours.portraits.{name}.jpg")!;
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }
}
