using System.Runtime.Versioning;

namespace Engine;

/// <summary>A folder that only the user can look into.</summary>
public static class PrivateFolder
{
    const UnixFileMode Own = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>
    /// Makes a folder, or closes an existing one to everybody else. On Windows it has
    /// the rights of the folder around it, and the user's own folders are private.
    /// </summary>
    public static void Make(string folder)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else
        {
            Directory.CreateDirectory(folder, Own);
            Close(folder);
        }
    }

    [UnsupportedOSPlatform("windows")]
    static void Close(string folder)
    {
        try
        {
            // The sticky bit is the sign of a folder that is there for all, such as /tmp.
            var mode = File.GetUnixFileMode(folder);
            if ((mode & ~Own) != 0 && (mode & UnixFileMode.StickyBit) == 0) File.SetUnixFileMode(folder, mode & Own);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Info($"Others may look into {folder}: {e.Message}");
        }
    }
}
