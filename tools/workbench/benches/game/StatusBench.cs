/*
 * Measures the status bar in three states, full, counting and hidden, without running the frames
 * of the host. Measure brings the game into a state, and Rest then moves the clock and updates the
 * bar for 20 simulated seconds. The states build on each other, so their order matters.
 */
using System.Diagnostics;

namespace Workbench;

/// <summary>Measures the status bar: its update in each frame, and its reaction to the ticks of lives and batteries.</summary>
[Bench("status", "the status bar at rest, counting, full and hidden")]
static class StatusBench
{
    const int Seconds = 20, FramesPerSecond = 60;

    public static int Run(Arguments arguments) => TownRun.With(arguments, _ =>
    {
        Measure();
        return 0;
    }, isHeadless: true);

    static void Measure()
    {
        new EventTimeStatus.SetEventInfoCall { EventInfo = new() { Id = "bench", IsClockTime = true, End = TimeModule.Now().AddDays(1) } }.Dispatch();
        BatteryPack.Use(cost: 1);

        Rest("full", bytesPerSecond: 1);
        Heart.Use(cost: 1);
        Rest("counting", bytesPerSecond: 256);
        new PlayerStatus.SetVisibleCall { Tag = nameof(StatusBench), VisibleStatus = StatusType.None, IsInstant = true }.Dispatch();
        Rest("hidden", bytesPerSecond: 1);
    }

    /// <summary>Moves only the clock and updates only the bar, so that everything that is measured belongs to it.</summary>
    static void Rest(string what, int bytesPerSecond)
    {
        var bar = GameSystem.FindModule<PlayerStatus>()!;
        // Created once beforehand, so that the messages themselves don't count as allocations of
        // the bar.
        MessageBase[] ticks = [new Heart.StateUpdated(), new BatteryPack.StateUpdated()];
        // One second passes unmeasured, so that the bar's reaction to the new state doesn't count.
        PassSecond();
        var (began, bytes) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        for (var second = 0; second < Seconds; second++) PassSecond();
        // Read before anything is printed, since building the text allocates too.
        var allocated = GC.GetAllocatedBytesForCurrentThread() - bytes;
        BenchLine.Print($"{what}: a frame", Stopwatch.GetElapsedTime(began).TotalMilliseconds / (Seconds * FramesPerSecond), "ms", 0.1);
        // The cast keeps fractions: 10 bytes in 20 seconds are 0.5, not 0.
        BenchLine.Print("allocated in a second", (double)allocated / Seconds, "bytes", bytesPerSecond);

        void PassSecond()
        {
            Time.Skip(TimeSpan.FromSeconds(1));
            foreach (var tick in ticks) tick.Dispatch();
            for (var frame = 0; frame < FramesPerSecond; frame++) bar.Update();
        }
    }
}
