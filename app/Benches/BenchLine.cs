using System.Diagnostics;

namespace Tessaly.Benches;

/// <summary>Measures and prints a figure with its goal beside it.</summary>
static class BenchLine
{
    public static void Print(string what, double value, string unit, double goal, bool more = false) =>
        Console.WriteLine(FormattableString.Invariant($"{what,-48} {value,12:0.###} {unit,-8} goal {(more ? "over" : "under")} {goal:0.###}"));

    /// <summary>Milliseconds of the middle run: one interruption by the machine does not count.</summary>
    public static double Milliseconds(int runs, Action run)
    {
        var times = new double[runs];
        for (var i = 0; i < runs; i++)
        {
            var began = Stopwatch.GetTimestamp();
            run();
            times[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[runs / 2];
    }
}
