using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Quorin.Tests;

/// <summary>This very program as a child process that does nothing but save, until it is killed.</summary>
static class SavingProgram
{
    const string FOLDER = "SAVE_WITHOUT_END_TO";

    public class Storage(string folder) : CountStorage
    {
        public override string BasePath => folder;
    }

    /// <summary>Gives the last number that was saved for certain.</summary>
    public static int RunAndKill(string folder, TimeSpan after)
    {
        var program = Path.Combine(AppContext.BaseDirectory, typeof(SavingProgram).Assembly.GetName().Name! + (OperatingSystem.IsWindows() ? ".exe" : ""));
        using var process = Process.Start(new ProcessStartInfo(program) { RedirectStandardOutput = true, Environment = { [FOLDER] = folder } })!;
        var first = process.StandardOutput.ReadLine();
        Thread.Sleep(after);
        process.Kill();
        var reports = (first + "\n" + process.StandardOutput.ReadToEnd()).Split('\n');
        process.WaitForExit();
        // What follows the last line feed may be half a number.
        return int.Parse(reports[^2], CultureInfo.InvariantCulture);
    }

    [ModuleInitializer]
    internal static void SaveWhenAsked()
    {
        if (Environment.GetEnvironmentVariable(FOLDER) is not { } folder) return;
        var storage = new Storage(folder);
        if (!storage.Load() && File.Exists(storage.FullPath)) Environment.Exit(1);
        // Ends by itself in case the parent is gone.
        for (var running = Stopwatch.StartNew(); running.Elapsed.TotalSeconds < 10;)
        {
            storage.Number++;
            storage.Save();
            Console.WriteLine(storage.Number);
        }
        Environment.Exit(0);
    }
}
