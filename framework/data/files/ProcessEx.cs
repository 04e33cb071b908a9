using System.ComponentModel;
using System.Diagnostics;

namespace Quorin;

public static class ProcessEx
{
    /// <summary>The first running process of the program at this path; null when it is not running.</summary>
    public static Process? FindByExePath(string exePath) => Array.Find(Process.GetProcesses(), process => PathOf(process).IgnoreCaseEqual(exePath));

    static string? PathOf(Process process)
    {
        try
        {
            return process.MainModule?.FileName;
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException)
        {
            // The process belongs to somebody else, or has just ended.
            return null;
        }
    }
}
