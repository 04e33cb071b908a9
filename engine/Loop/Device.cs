namespace Engine;

/// <summary>The machine that the game runs on.</summary>
public static class Device
{
    public static string Name => Environment.MachineName;
    public static string Model { get; internal set; } = "Desktop";
    public static DeviceKind Kind => DeviceKind.Desktop;

    /// <summary>Stays the same from start to start; kept in a file of the persistent folder.</summary>
    public static string UniqueId { get; internal set; } = "";
    public static string OperatingSystem { get; internal set; } = "";
    public static int MemoryMegabytes { get; internal set; }
    public static int ProcessorCount => Environment.ProcessorCount;
    public static bool SupportsVibration => false;
    public static IReadOnlyList<string> Cameras => [];
}

public enum DeviceKind { Unknown, Handheld, Console, Desktop }
