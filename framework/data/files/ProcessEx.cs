using System.ComponentModel;
using System.Diagnostics;

namespace Quorin;

public static class ProcessEx
{
    /// <summary>The first running process of a program; none when it does not run.</summary>
    public static Process? FindByExePath(string exePath) => Array.Find(Process.GetProcesses(), process => PathOf(process).IgnoreCaseEqual(exePath));

    static string? PathOf(Process process)
    {
        try
        {
            return process.MainModule?.FileName;
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException)
        {
            // Somebody else's process, or one that has just ended.
            return null;
        }
    }
}
