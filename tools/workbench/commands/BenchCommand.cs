/*
 * Finds the bench whose BenchAttribute has the name given after --bench, runs it and returns its
 * exit code.
 */
namespace Workbench;

[Command("--bench NAME [--brief] [--slow-frames MS]", "measures something, or briefly sees whether it still can; --list names the benches")]
static class BenchCommand
{
    public static int Run(Arguments arguments)
    {
        // Static state that has to be set before the bench starts.
        BenchLine.IsBrief = arguments.Has("--brief");
        var name = arguments.Value("--bench");
        var bench = Marked<BenchAttribute>.All.FirstOrDefault(bench => bench.Marker.Name == name);
        return bench?.Run(arguments) ?? throw new UsageException($"There is no bench '{name}'. --list names them.");
    }
}
