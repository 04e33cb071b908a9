using System.Diagnostics;
using System.Runtime;

namespace Workbench;

/// <summary>Measures how long a player waits for the first picture, from the start of the process and with all content.</summary>
[Bench("start", "from the start to the first picture")]
static class StartBench
{
    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.GameOptions(arguments));
        host.LoadFirstScene("Main");
        host.Step();
        BenchLine.Print("process start to first picture", SinceStart(), "ms", 1000);
        BenchLine.Print("compiling on the main thread", JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds, "ms", null);
        return 0;
    }

    // Uses the real clock, since the game's own may show another time.
    static double SinceStart()
    {
        using var process = Process.GetCurrentProcess();
        return (TimeProvider.System.GetLocalNow().DateTime - process.StartTime).TotalMilliseconds;
    }
}
