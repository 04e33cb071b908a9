using System.Diagnostics;

namespace Tessaly.Tests;

/// <summary>An invisible screen on which a test runs the workbench with a real window. It closes with the test.</summary>
sealed class VirtualDisplay : IDisposable
{
    readonly Process server;
    string? number;

    VirtualDisplay(Process server) => this.server = server;

    /// <summary>The folder in which the workbench runs, and where its pictures are saved.</summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("display").FullName;

    public static async Task<VirtualDisplay> Open()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has virtual displays.");
        // The server chooses a free display number, and prints it when it is ready.
        var display = new VirtualDisplay(Start(new("Xvfb", "-displayfd 1 -nolisten tcp -screen 0 1920x1080x24")));
        try
        {
            display.server.BeginErrorReadLine();
            display.number = await display.server.StandardOutput.ReadLineAsync();
            Assert.True(display.number != null, "Xvfb did not start.");
            return display;
        }
        catch
        {
            display.Dispose();
            throw;
        }
    }

    /// <summary>Runs the workbench, and fails unless it ends with code 0.</summary>
    public async Task Run(params string[] arguments)
    {
        var start = new ProcessStartInfo(ProgramRun.Program, ["--seed", "1", .. arguments]) { WorkingDirectory = Folder };
        start.Environment["DISPLAY"] = ":" + number;
        start.Environment.Remove("WAYLAND_DISPLAY");
        using var game = Start(start);
        var run = await ProgramRun.End(game);
        Assert.True(run.Code == 0, $"exit code {run.Code}\n{run.Complaints}");
    }

    public void Dispose()
    {
        server.Kill();
        server.Dispose();
        Directory.Delete(Folder, true);
    }

    static Process Start(ProcessStartInfo start)
    {
        start.RedirectStandardOutput = start.RedirectStandardError = true;
        return Process.Start(start)!;
    }
}
