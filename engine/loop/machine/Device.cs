namespace Engine;

/// <summary>Describes the machine that the game runs on.</summary>
public static class Device
{
    static string? uniqueId;

    public static string Name => Environment.MachineName;
    public static string Model { get; internal set; } = "Desktop";
    public static DeviceKind Kind => DeviceKind.Desktop;

    /// <summary>A number for this installation that stays the same from start to start. It is kept in the persistent folder.</summary>
    public static string UniqueId => uniqueId ??= ReadId(Path.Combine(Application.PersistentFolder, "device"));
    public static string OperatingSystem { get; internal set; } = "";
    public static int MemoryMegabytes { get; internal set; }
    public static bool SupportsVibration => false;
    public static IReadOnlyList<CameraDevice> Cameras => CameraDriver?.Devices ?? [];

    /// <summary>Provides the <see cref="Cameras"/>. The program sets it; without it there are none.</summary>
    public static ICameraDriver? CameraDriver { get; set; }

    internal static void Read()
    {
        OperatingSystem = System.Runtime.InteropServices.RuntimeInformation.OSDescription;
        MemoryMegabytes = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
        // The id is read only when it is asked for, so that tests leave no file behind.
        uniqueId = null;
    }

    static string ReadId(string file)
    {
        try
        {
            if (File.Exists(file) && Guid.TryParse(File.ReadAllText(file), out var known)) return known.ToString("N");
            var made = Guid.NewGuid().ToString("N");
            SafeFile.Write(file, System.Text.Encoding.ASCII.GetBytes(made));
            return made;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Warning($"The device id can't be kept: {exception.Message}");
            return Guid.NewGuid().ToString("N");
        }
    }
}

public readonly record struct CameraDevice(string Name, bool IsFrontFacing);

public enum DeviceKind { Unknown, Handheld, Console, Desktop }
