using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Varnok;

/// <summary>Where the server is, and what it learns of this device.</summary>
public partial class ServerModule
{
    string adId = "";

    /// <summary>Looked for beside the game; no login waits for it.</summary>
    Task<string>? ipAddress;

    /// <summary>A server beside the game is neither looked for nor started: "ServerIp" names it.</summary>
    public static bool DetectLocalServer() => false;

    /// <inheritdoc cref="DetectLocalServer"/>
    public static bool LaunchLocalServer() => false;

    /// <summary>The device's first IPv4 address towards the outside; empty when it has none.</summary>
    public static string GetIpAddress()
    {
        try
        {
            return NetworkInterface.GetAllNetworkInterfaces()
                .SelectMany(adapter => adapter.GetIPProperties().UnicastAddresses, (_, unicast) => unicast.Address)
                .FirstOrDefault(address => address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(address))?.ToString() ?? "";
        }
        catch (NetworkInformationException)
        {
            return "";
        }
    }

    /// <summary>Host and port by the configuration: "ServerIp" as it stands, else the server that "ServerName" means.</summary>
    public static string DecideEndpoint() => GameSystem.Config["ServerIp"] is { Length: > 0 } endpoint
        ? endpoint
        : (GameSystem.Config["ServerName"] ?? "Dev").ToLowerInvariant() switch
        {
            "dev" => AppKey.DEV_SERVER_HOST + ":17311",
            "test" or "exhibition" => AppKey.DEV_SERVER_HOST + ":17312",
            "ios" => AppKey.DEV_SERVER_HOST + ":17310",
            "live" => AppKey.LIVE_SERVER_HOST + (RandomEx.CoinToss() ? ":17310" : ":17311"),
            _ => IPAddress.Loopback + ":29992",
        };

    /// <summary>Phones tell by what id advertisers know them; the next login passes it on.</summary>
    public void AdIdCallback(string advertisingId, bool trackingEnabled, string errorMessage) => adId = advertisingId;
}
