/*
 * Measures a login without a window: the time from handshake to open server, twice, then what the
 * link allocates at rest, then the cost of sending a report. The steps share one host and build on
 * each other, since the idle link and the reports need the server that the logins opened. Waiting
 * goes through RunUntil, which steps the host until a condition holds.
 */
using System.Diagnostics;
using Varnok.Protocol;

namespace Workbench;

[Bench("login", "from the handshake to the open server, the link at rest, and what a report costs")]
public static class LoginBench
{
    /// <summary>
    /// Reports is odd, so that the sorted costs have a true middle: index 51 / 2 = 25, with 25 on
    /// either side.
    /// </summary>
    const int IdleFrames = 1200, Reports = 51, PatienceFrames = 3600;

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.HeadlessOptions(arguments));
        host.LoadFirstScene("Main");
        var server = GameSystem.FindModule<ServerModule>()!;

        // The server's thread needs a moment to begin. A player's start takes that long; a run without a window would be too early.
        host.Step();
        GameSystem.FindModule<ServerLink>()!.Server?.Opening.GetAwaiter().GetResult();
        // The clock starts only once the server is opening, so the preparation before the
        // handshake isn't counted.
        RunUntil(host, () => server.IsOpening);
        BenchLine.Print("handshake to open, a new account", Seconds(host, () => server.IsOpened), "s", 0.5);
        server.Close();
        server.Open();
        BenchLine.Print("handshake to open, again", Seconds(host, () => server.IsOpened), "s", 0.5);

        for (var i = 0; i < IdleFrames; i++) host.Step();
        var link = GameSystem.FindModule<TSEModule>()!;
        var before = GC.GetAllocatedBytesForCurrentThread();
        // Updates the link directly instead of stepping the host, so that allocations of other
        // modules stay out of the count.
        for (var i = 0; i < IdleFrames; i++) link.Update();
        var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        BenchLine.Print($"allocated by an idle link in {IdleFrames} updates", allocated, "bytes", 1);

        var reports = GameSystem.FindModule<SyncReportModule>()!;
        var costs = new List<double>();
        for (var i = 0; i < Reports; i++)
        {
            // Only the call is timed. The wait for an empty journal follows outside, so one report
            // doesn't burden the next.
            costs.Add(BenchLine.Milliseconds(runs: 1, () => reports.GainStoryReward("Bench", [ServerItem.NewStar(1)])));
            RunUntil(host, () => reports.IsJournalEmpty);
        }
        BenchLine.Print("a report, journal and all", costs.Order().ElementAt(Reports / 2), "ms", 5);
        return 0;
    }

    static double Seconds(EngineHost host, Func<bool> condition)
    {
        var began = Stopwatch.GetTimestamp();
        RunUntil(host, condition);
        return Stopwatch.GetElapsedTime(began).TotalSeconds;
    }

    /// <summary>
    /// Tests before stepping, so a condition that already holds costs no frame. After 3600 steps
    /// without success it throws.
    /// </summary>
    static void RunUntil(EngineHost host, Func<bool> condition)
    {
        for (var frame = 0; !condition(); frame++)
        {
            if (frame == PatienceFrames) throw new TimeoutException("The server does not answer.");
            host.Step();
        }
    }
}
