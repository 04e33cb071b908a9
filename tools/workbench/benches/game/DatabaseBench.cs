using System.Diagnostics;

namespace Workbench;

/// <summary>Measures how long the game's tables, and the lists made from them, take at the start.</summary>
[Bench("database", "reading the tables")]
static class DatabaseBench
{
    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.HeadlessOptions(arguments));
        // Only the first loading counts, as players never load the database twice.
        var began = Stopwatch.GetTimestamp();
        if (!GameData.Load()) return 1;
        BenchLine.Print($"database: the first loading, {GameDB.TextTable.Count} texts", Stopwatch.GetElapsedTime(began).TotalMilliseconds, "ms", 300);
        return 0;
    }
}
