/*
 * Checks the text log that tracked events end up in: each test causes events in a running game and
 * then reads the lines back from the log in the game's folder.
 */
using Services;

namespace Tessaly.Tests;

public sealed class TrackingTests : IDisposable
{
    readonly RunningGame game = new();

    string LogPath => TrackingLog.PathIn(game.Folder);

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_day_of_an_event_ends_at_midnight_nine_hours_east()
    {
        game.StartUp();
        // It is 10:00 UTC. For these events, the next day begins in five hours.
        foreach (var (hoursLater, isOnceADay, lines) in new[] { (0, false, 1), (4.9, true, 1), (0.2, true, 2), (0, true, 2), (0, false, 3) })
        {
            // The skips add up: 4.9 hours lead to 14:54 UTC, still the same day, so the count
            // stays at 1. Another 0.2 lead to 15:06, a new day, and the event is written again.
            Time.Skip(TimeSpan.FromHours(hoursLater));
            HvAdsModule.TrackingEvent("TEA", isOnceADay);
            Assert.Equal(lines, File.ReadLines(LogPath).Count(line => line.EndsWith("\tTEA")));
        }
    }

    [Fact]
    public void The_first_event_of_a_run_is_reported()
    {
        game.StartUp();
        Assert.Single(File.ReadLines(LogPath), line => line.EndsWith("\t02_DL START"));
    }

    [Fact]
    public void A_full_log_loses_its_oldest_lines()
    {
        var padding = new string('x', 10_000);
        for (var i = 0; i < 120; i++) Funnel.Send($"Step{i}", new() { ["Padding"] = padding });
        Assert.InRange(new FileInfo(LogPath).Length, TrackingLog.MOST_BYTES / 2, TrackingLog.MOST_BYTES);
        var lines = File.ReadAllLines(LogPath);
        // Each line must still begin with its date, so trimming may not leave half a line at the
        // top.
        Assert.All(lines, line => Assert.StartsWith("2026-06-10", line));
        Assert.Contains("Funnel_Step119", lines[^1]);
    }
}
