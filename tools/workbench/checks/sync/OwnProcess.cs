using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

namespace Workbench;

/// <summary>Runs the workbench in another process, whose output can be read. The process ends with this object at the latest.</summary>
sealed class OwnProcess : IDisposable
{
    readonly Process process;
    readonly PosixSignalRegistration terminate;
    readonly StringBuilder complaints = new();

    OwnProcess(ProcessStartInfo start)
    {
        process = Process.Start(start)!;
        terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, _ => Kill());
        process.ErrorDataReceived += (_, line) =>
        {
            if (line.Data != null) complaints.AppendLine(line.Data);
        };
        process.BeginErrorReadLine();
    }

    /// <summary>Everything that the process wrote as errors; complete once it has ended.</summary>
    public string Complaints => $"{complaints}";

    public static OwnProcess Start(string[] arguments, params ReadOnlySpan<(string Name, string Value)> environment)
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Workbench"), arguments)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        foreach (var (name, value) in environment) start.Environment[name] = value;
        return new(start);
    }

    /// <summary>The next line of the process; null once it has ended.</summary>
    public string? ReadLine() => process.StandardOutput.ReadLine();

    /// <summary>Throws away all further lines. Unread ones would fill the pipe and stop the process.</summary>
    public void IgnoreLines() => process.StandardOutput.BaseStream.CopyToAsync(Stream.Null);

    public void Kill() => process.Kill();

    public int WaitForExit()
    {
        process.WaitForExit();
        return process.ExitCode;
    }

    public void Dispose()
    {
        terminate.Dispose();
        Kill();
        WaitForExit();
        process.Dispose();
    }
}
