using System.Diagnostics;
using System.Globalization;

namespace Quorin.Tests;

/// <summary>Starts this program again as a child process, which saves rising numbers until it is killed.</summary>
static class SavingProgram
{
    const string FOLDER = "SAVE_WITHOUT_END_TO";

    /// <summary>The folder where the child process saves; null in the process that tests.</summary>
    public static string? Folder => Environment.GetEnvironmentVariable(FOLDER);

    /// <summary>Returns the last number that was certainly saved. The next one may have been saved but not reported.</summary>
    public static int RunAndKill(string folder)
    {
        var program = Path.Combine(AppContext.BaseDirectory, typeof(SavingProgram).Assembly.GetName().Name! + (OperatingSystem.IsWindows() ? ".exe" : ""));
        using var process = Process.Start(new ProcessStartInfo(program) { RedirectStandardOutput = true, Environment = { [FOLDER] = folder } })!;
        var first = process.StandardOutput.ReadLine();
        Thread.Sleep(Random.Shared.Next(10));
        process.Kill();
        var reports = (first + "\n" + process.StandardOutput.ReadToEnd()).Split('\n');
        process.WaitForExit();
        // The text after the last line break may be only a part of a number.
        return int.Parse(reports[^2], CultureInfo.InvariantCulture);
    }

    /// <summary>What the child process does. It ends by itself if the parent doesn't kill it.</summary>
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
