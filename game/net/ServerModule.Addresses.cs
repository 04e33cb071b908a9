using System.Net;
using System.Net.Sockets;

namespace Varnok;

/// <summary>Where the server is, and what it learns of this device.</summary>
public partial class ServerModule
{
    string adId = "";

    /// <summary>For developers, once there is a server that runs beside the game.</summary>
    public static bool DetectLocalServer() => false;

    /// <inheritdoc cref="DetectLocalServer"/>
    public static bool LaunchLocalServer() => false;

    /// <summary>Empty when the device has none. It asks the name service, which may take a while.</summary>
    public static string GetIpAddress()
    {
        try
        {
            return Dns.GetHostAddresses(Dns.GetHostName(), AddressFamily.InterNetwork).FirstOrDefault()?.ToString() ?? "";
        }
        catch (SocketException problem)
        {
            LogSystem.Info("ServerModule.GetIpAddress(): " + problem.Message);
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
