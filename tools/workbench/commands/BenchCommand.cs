namespace Workbench;

[Command("--bench NAME", "measures something; --list names the benches")]
static class BenchCommand
{
    public static int Run(Arguments arguments)
    {
        var name = arguments.Value("--bench");
        var bench = Marked<BenchAttribute>.All.FirstOrDefault(bench => bench.Marker.Name == name);
        return bench?.Run(arguments) ?? throw new UsageException($"There is no bench '{name}'. --list names them.");
    }
}
