/*
 * Start launches the built program with both outputs redirected, End waits for it and collects the
 * exit code and what it wrote, and Whole does one after the other. A test that has to act on the
 * process while it runs calls Start and End itself.
 */
using System.Diagnostics;

namespace Tessaly.Tests;

/// <summary>Runs the program in a process of its own, without a window.</summary>
static class ProgramRun
{
    public static readonly string Program = Path.Combine(AppContext.BaseDirectory, "../../Workbench", new DirectoryInfo(AppContext.BaseDirectory).Name, "Workbench");

    /// <summary>
    /// Climbs five levels, from bin/Workbench/x/Workbench under an output folder to the folder that
    /// holds it. Static fields are set from top to bottom, so Program has to stay above this one,
    /// and this one above Plays.
    /// </summary>
    static readonly string project = Path.GetFullPath(Path.Combine(Program, "../../../../.."));

    public static string Plays { get; } = Path.Combine(project, "tests/plays");

    public static Process Start(params string[] arguments) =>
        Process.Start(new ProcessStartInfo(Program, ["--headless", "--seed", "1", .. arguments])
        {
            WorkingDirectory = project,
            RedirectStandardError = true,
            RedirectStandardOutput = true,
        })!;

    public static async Task<(int Code, string Output, string Complaints)> End(Process game)
    {
        // Both reads begin before the wait. A program that fills a pipe nobody reads would block
        // while writing and never exit.
        var (output, complaints) = (game.StandardOutput.ReadToEndAsync(), game.StandardError.ReadToEndAsync());
        await game.WaitForExitAsync();
        return (game.ExitCode, await output, await complaints);
    }

    public static async Task<(int Code, string Output, string Complaints)> Whole(params string[] arguments)
    {
        using var game = Start(arguments);
        return await End(game);
    }
}
