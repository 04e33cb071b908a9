/*
 * Prints the name and help of each class marked with BenchAttribute, sorted by name.
 */
namespace Workbench;

[Command("--list", "names the benches")]
static class ListCommand
{
    public static int Run(Arguments arguments)
    {
        foreach (var bench in Marked<BenchAttribute>.All.Select(bench => bench.Marker).OrderBy(bench => bench.Name))
            Console.WriteLine($"{bench.Name,-14}{bench.Help}");
        return 0;
    }
}
