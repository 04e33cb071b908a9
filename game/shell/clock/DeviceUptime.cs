namespace Varnok;

/// <summary>Milliseconds since the device started, sleep included. Nobody can set them.</summary>
public static class DeviceUptime
{
    public static long GetDeviceUptime() => (long)(Time.Uptime * 1000);
    public static long GetSystemUptime() => GetDeviceUptime();
}
