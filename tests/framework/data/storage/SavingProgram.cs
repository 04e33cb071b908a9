using System.Diagnostics;
using System.Globalization;

namespace Quorin.Tests;

/// <summary>This very program as a child process that does nothing but save rising numbers, until it is killed.</summary>
static class SavingProgram
{
    const string FOLDER = "SAVE_WITHOUT_END_TO";

    /// <summary>Where the child saves; none in the process that tests.</summary>
    public static string? Folder => Environment.GetEnvironmentVariable(FOLDER);

    /// <summary>Gives the last number that was saved for certain. The next one may have come through without its report.</summary>
    public static int RunAndKill(string folder)
    {
        var program = Path.Combine(AppContext.BaseDirectory, typeof(SavingProgram).Assembly.GetName().Name! + (OperatingSystem.IsWindows() ? ".exe" : ""));
        using var process = Process.Start(new ProcessStartInfo(program) { RedirectStandardOutput = true, Environment = { [FOLDER] = folder } })!;
        var first = process.StandardOutput.ReadLine();
        Thread.Sleep(Random.Shared.Next(10));
        process.Kill();
        var reports = (first + "\n" + process.StandardOutput.ReadToEnd()).Split('\n');
        process.WaitForExit();
        // What follows the last line feed may be half a number.
        return int.Parse(reports[^2], CultureInfo.InvariantCulture);
    }

    /// <summary>The life of the child. It ends by itself in case the parent is gone.</summary>
    public static void SaveUntilKilled(int found, Action<int> save)
    {
        var running = Stopwatch.StartNew();
        for (var number = found + 1; running.Elapsed.TotalSeconds < 10; number++)
        {
            save(number);
            Console.WriteLine(number);
        }
        Environment.Exit(0);
    }
}
