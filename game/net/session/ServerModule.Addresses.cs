using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Varnok;

// The part of the module that finds the server's address, and collects what the server is told about this device.
public partial class ServerModule
{
    string adId = "";

    /// <summary>The device's address, searched in the background. A login that comes before it is found sends an empty one.</summary>
    Task<string>? ipAddress;

    /// <summary>Always false: the game doesn't search for a local server; the setting "ServerIp" names it.</summary>
    public static bool DetectLocalServer() => false;

    /// <summary>Always false: the game doesn't start a local server.</summary>
    public static bool LaunchLocalServer() => false;

    /// <summary>Returns the device's first IPv4 address other than the loopback; empty when there is none.</summary>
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

    /// <summary>Returns the server's address with port, from the setting "ServerIp" or else "ServerName".</summary>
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

    /// <summary>Receives the phone's advertising ID, which the next login sends to the server.</summary>
    public void AdIdCallback(string advertisingId, bool trackingEnabled, string errorMessage) => adId = advertisingId;
}
