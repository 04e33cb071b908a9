/*
 * Moves the clocks of a headless host with Step and checks what TimeTracker reports about delays,
 * intervals and periods. Trackers follow the game clock, which Time.Scale can stop, or the
 * engine's real time.
 */
namespace Quorin.Tests;

public sealed class TimeTrackerTests : IDisposable
{
    readonly EngineHost host = new(new HostOptions { Headless = true });

    public void Dispose() => host.Dispose();

    [Fact]
    public void Time_counts_after_the_delay_and_stands_still_with_the_game()
    {
        var tracker = TimeTracker.Create(startDelay: 0.1f, interval: 0.2f);
        var real = TimeTracker.Create(0.2f, ClockType.EngineRealtime);
        host.Step(0.1f);
        Assert.Equal((false, 0f), (tracker.IsStarted, tracker.IntervalRate01));
        // The first step was used up by the delay, so this one gives 0.1 / 0.2 = 0.5.
        host.Step(0.1f);
        Assert.Equal(0.5f, tracker.IntervalRate01, 0.001);

        Time.Scale = 0;
        host.Step(10);
        Assert.Equal((false, true), (tracker.IsIntervalOver, real.IsIntervalOver));
        Time.Scale = 1;
        // The stopped game clock still has 0.1 to go; the small excess keeps rounding from
        // deciding the result.
        host.Step(0.1001f);
        Assert.Equal((true, 1f), (tracker.IsIntervalOver, tracker.IntervalRate01));
    }

    /// <summary>In its last frame, an animation has to reach its end position.</summary>
    [Theory]
    [InlineData(0.05f, 0.0495f)]
    [InlineData(0, 0)]
    public void An_interval_that_is_over_is_at_its_full_rate(float interval, float passed)
    {
        // At 0.0495 of 0.05 the plain rate would be 0.99, but an interval this close to its end
        // already counts as over.
        var tracker = TimeTracker.Create(interval);
        if (passed > 0) host.Step(passed);
        Assert.Equal((true, 1f), (tracker.IsIntervalOver, tracker.IntervalRate01));
    }

    [Fact]
    public void A_stall_is_caught_up_period_by_period()
    {
        var tracker = TimeTracker.Create(1, ClockType.EngineRealtime);
        host.Step(3.5f);
        // A read that returns true uses up one period, so 3.5 periods give three.
        Assert.Equal([true, true, true, false, false], Enumerable.Range(0, 5).Select(_ => tracker.IsPeriodOver));
    }

    [Fact]
    public void Animations_are_as_smooth_when_the_game_has_been_open_for_days()
    {
        // A float near 300,000 has steps of about 0.03, too coarse for the 0.01 measured below.
        host.Step(300_000);
        var tracker = TimeTracker.Create(0.1f, ClockType.EngineRealtime);
        host.Step(0.01f);
        Assert.Equal(0.1f, tracker.IntervalRate01, 0.001);
    }

    [Fact]
    public void A_tracker_that_was_never_started_is_over() => Assert.True(default(TimeTracker).IsIntervalOver);
}
