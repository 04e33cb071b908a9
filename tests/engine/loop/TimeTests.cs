/*
 * Checks the engine's clocks by stepping a headless host by chosen lengths: scaled game time,
 * unscaled time, wall clock and uptime, and how frames and fixed steps follow from them. Other
 * tests compare a stopwatch with the steps, to see when a headless host waits for real time and
 * when it runs ahead. Some tests dispose the host of the class early to start another, so
 * disposing a host twice must work.
 */
namespace Engine.Tests.Loop;

public sealed class TimeTests : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true });

    public void Dispose() => host.Dispose();

    sealed class Counter : ScriptComponent
    {
        public int Updates, FixedSteps, Presses;
        public float Longest;

        protected internal override void OnUpdate()
        {
            Updates++;
            if (Input.GetKeyDown(KeyCode.Space)) Presses++;
            Longest = MathF.Max(Longest, Time.Delta);
        }

        protected internal override void OnFixedUpdate() => FixedSteps++;
    }

    // The cases are: scale, length of one frame, and how far each clock, the frames and the fixed steps have moved on.
    [Theory]
    [InlineData(1, 0.05, "game 0.05, unscaled 0.05, 1 frames, 2 fixed")]
    [InlineData(1, 2, "game 0.1, unscaled 2, 1 frames, 5 fixed")]
    [InlineData(0, 0.05, "game 0, unscaled 0.05, 1 frames, 0 fixed")]
    [InlineData(0.5, 0.05, "game 0.025, unscaled 0.05, 1 frames, 1 fixed")]
    [InlineData(100, 1.0 / 60, "game 1.667, unscaled 0.017, 100 frames, 83 fixed")]
    [InlineData(100, 2, "game 3.333, unscaled 2, 200 frames, 166 fixed")]
    public void Clocks_move_by_scale_and_hitches(float scale, double seconds, string expected)
    {
        var counter = new SceneNode("counter").AddComponent<Counter>();
        var (startup, wall, uptime) = (Time.SinceStartup, Time.UtcNow, Time.Uptime);
        Time.Scale = scale;
        Input.Inject(new(InputKind.KeyDown) { Key = KeyCode.Space });
        // One step can hold many updates. At scale 100, a step of 1/60 second is 1.667 seconds of
        // game time, so it's split into 100 updates of 1/60 and 83 fixed steps of 0.02.
        host.Step((float)seconds);
        // The key counts as pressed in just one update, even if the step is split into 200.
        Assert.Equal(1, counter.Presses);
        Assert.Equal(expected, FormattableString.Invariant($"game {Time.Now:0.###}, unscaled {Time.UnscaledNow:0.###}, {counter.Updates} frames, {counter.FixedSteps} fixed"));
        Assert.Equal(seconds, Time.SinceStartup - startup, 4);
        Assert.Equal(seconds, (Time.UtcNow - wall).TotalSeconds, 4);
        Assert.Equal(seconds, Time.Uptime - uptime, 4);
        // Fast game time comes as more updates, not as longer ones.
        if (scale > 1) Assert.Equal(1f / 60, counter.Longest);
    }

    [Fact]
    public void A_headless_clock_keeps_real_pace_while_somebody_asks_for_it()
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        host.Step(60);
        Assert.True(watch.Elapsed.TotalSeconds < 5);
        using (Time.RealPace())
        {
            watch.Restart();
            for (var i = 0; i < 10; i++) host.Step(0.01f);
            // Ten steps of 0.01 make 0.1 seconds. The limit is a little lower to allow for inexact
            // waiting.
            Assert.True(watch.Elapsed.TotalSeconds >= 0.095);
        }
    }

    [Fact]
    public void An_answer_that_outlives_its_host_does_not_hurry_the_next_one()
    {
        var late = Time.RealPace();
        host.Dispose();
        using var next = new EngineHost(new() { Headless = true });
        // The request belongs to the disposed host. If its end were counted against the new host,
        // the request below could be cancelled out and the step wouldn't wait.
        late.Dispose();
        var watch = System.Diagnostics.Stopwatch.StartNew();
        using (Time.RealPace()) next.Step(0.1f);
        Assert.True(watch.Elapsed.TotalSeconds >= 0.095);
    }

    [Fact]
    public void A_repeatable_run_has_its_own_date_and_zone_and_skipped_time_moves_both_clocks()
    {
        host.Dispose();
        using var repeatable = new EngineHost(new HostOptions { Headless = true }.MakeRepeatable());
        Assert.Equal(new DateTime(2026, 6, 10, 12, 0, 0), Time.LocalNow);

        var uptime = Time.Uptime;
        Time.Skip(TimeSpan.FromDays(1));
        // Local noon is 10:00 in UTC, so the zone is two hours ahead. No step has run, so game
        // time stays at 0 while the other two clocks jump by a day.
        Assert.Equal((new DateTime(2026, 6, 11, 10, 0, 0), 86400, 0), (Time.UtcNow, Time.Uptime - uptime, Time.Now));
    }

    [Fact]
    public void The_wall_clock_can_be_set_and_runs_on()
    {
        Time.UtcNow = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        host.Step(1);
        Assert.Equal(new DateTime(2030, 1, 1, 0, 0, 1, DateTimeKind.Utc), Time.UtcNow, TimeSpan.FromMilliseconds(1));
    }
}
