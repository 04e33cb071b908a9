using System.Diagnostics;

namespace Quorin;

/// <summary>Measures how long a piece of code takes and by how much the memory grows meanwhile.</summary>
public class Experiment
{
    public Stopwatch Stopwatch { get; } = new();
    public TimeSpan ElapsedSpan { get; private set; }
    public long ElapsedInMs => (long)ElapsedSpan.TotalMilliseconds;
    public double ElapsedSecond => ElapsedSpan.TotalSeconds;

    /// <summary>Bytes that objects used before the measurement.</summary>
    public long UsedMemBefore { get; private set; }
    public long UsedMemAfter { get; private set; }
    public long UsedMemDiff => UsedMemAfter - UsedMemBefore;

    /// <summary>Bytes that the heap had taken from the system before the measurement.</summary>
    public long HeapMemBefore { get; private set; }
    public long HeapMemAfter { get; private set; }
    public long HeapMemDiff => HeapMemAfter - HeapMemBefore;

    public void BeginMeasure()
    {
        HeapMemBefore = GC.GetGCMemoryInfo().TotalCommittedBytes;
        UsedMemBefore = GC.GetTotalMemory(forceFullCollection: false);
        Stopwatch.Restart();
    }

    public void EndMeasure()
    {
        Stopwatch.Stop();
        ElapsedSpan = Stopwatch.Elapsed;
        UsedMemAfter = GC.GetTotalMemory(forceFullCollection: false);
        HeapMemAfter = GC.GetGCMemoryInfo().TotalCommittedBytes;
    }

    public void PrintResult() => EngineConsole.Info($"{ElapsedSecond}s elapsed. {UsedMemDiff} bytes used.");
}
