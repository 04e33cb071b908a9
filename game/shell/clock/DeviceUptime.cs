namespace Varnok;

/// <summary>The time since the device started, in milliseconds, with its sleep included. Players can't change it.</summary>
public static class DeviceUptime
{
    public static long GetDeviceUptime() => (long)(Time.Uptime * 1000);
    public static long GetSystemUptime() => GetDeviceUptime();
}
