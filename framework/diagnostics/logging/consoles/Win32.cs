using System.Runtime.InteropServices;

namespace Quorin;

/// <summary>Controls the console window of a Windows program. On other systems, these methods do nothing and return false or 0.</summary>
public static class Win32
{
    public const int SW_HIDE = 0, SW_SHOW = 5;

    /// <summary>Must be set before an <see cref="AuxConsoleLogOutput"/> is created, which otherwise writes nothing.</summary>
    public static bool Enabled { get; set; }

    public static bool AllocConsole() => OperatingSystem.IsWindows() && Native.AllocConsole();
    public static bool FreeConsole() => OperatingSystem.IsWindows() && Native.FreeConsole();
    public static nint GetConsoleWindow() => OperatingSystem.IsWindows() ? Native.GetConsoleWindow() : 0;
    public static bool ShowWindow(nint handle, int command) => OperatingSystem.IsWindows() && Native.ShowWindow(handle, command);
    public static bool SetConsoleScreenBufferSize(nint handle, uint size) => OperatingSystem.IsWindows() && Native.SetConsoleScreenBufferSize(handle, size);

    static class Native
    {
        [DllImport("kernel32")] public static extern bool AllocConsole();
        [DllImport("kernel32")] public static extern bool FreeConsole();
        [DllImport("kernel32")] public static extern nint GetConsoleWindow();
        [DllImport("user32")] public static extern bool ShowWindow(nint handle, int command);
        [DllImport("kernel32")] public static extern bool SetConsoleScreenBufferSize(nint handle, uint size);
    }
}
