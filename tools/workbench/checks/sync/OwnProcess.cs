using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

namespace Workbench;

/// <summary>Another run of the workbench, whose lines are read and which does not outlive this object.</summary>
sealed class OwnProcess : IDisposable
{
    readonly Process process;
    readonly PosixSignalRegistration terminate;
    readonly StringBuilder complaints = new();

    OwnProcess(ProcessStartInfo start)
    {
        process = Process.Start(start)!;
        terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, _ => Kill());
        process.ErrorDataReceived += (_, line) => complaints.AppendLine(line.Data);
        process.BeginErrorReadLine();
    }

    /// <summary>What it wrote as errors; whole once it has ended.</summary>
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

    /// <summary>What the process says next; none once it has ended.</summary>
    public string? ReadLine() => process.StandardOutput.ReadLine();

    /// <summary>Lines that nobody reads would fill the pipe and stop it.</summary>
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
