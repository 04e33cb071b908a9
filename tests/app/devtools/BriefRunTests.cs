/*
 * Builds command lines from the markers of the workbench's commands and benches, runs them as
 * whole programs with at most four side by side, and reads success from the exit code alone.
 */
using System.Collections.Concurrent;

namespace Tessaly.Tests;

/// <summary>Runs each check and bench of the workbench briefly, as many are seldom used and could break unnoticed.</summary>
public class BriefRunTests
{
    const int SIDE_BY_SIDE = 4;

    [Fact]
    public Task Every_check_works_and_finds_nothing() => RunAll(
        from command in Marked<CommandAttribute>.All
        let marker = command.Marker
        where marker.Name.StartsWith("--check-") || marker.Name.StartsWith("--soak")
        select $"{marker.Name} {marker.Brief}");

    [Fact]
    public Task Every_bench_comes_to_its_end() => RunAll(Marked<BenchAttribute>.All.Select(bench => $"--bench {bench.Marker.Name} --brief"));

    static async Task RunAll(IEnumerable<string> commands)
    {
        // The loop's bodies run on several threads, so they need a concurrent collection.
        // Asserting after the loop, not inside it, makes one run report all failed commands with
        // their output.
        var faults = new ConcurrentBag<string>();
        await Parallel.ForEachAsync(commands, new ParallelOptions { MaxDegreeOfParallelism = SIDE_BY_SIDE }, async (command, _) =>
        {
            var run = await ProgramRun.Whole(command.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            if (run.Code != 0) faults.Add($"{command}: exit code {run.Code}\n{run.Output}{run.Complaints}");
        });
        Assert.True(faults.IsEmpty, string.Join('\n', faults));
    }
}
