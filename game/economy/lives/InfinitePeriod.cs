namespace Varnok;

/// <summary>
/// A period in which lives or a booster cost nothing. It ends at a date, since it goes on while the game is closed. But it was paid for, and
/// a machine's clock may be wrong for a while. So it also ends on the counter of played time, and what is left is the smaller of both: a
/// clock that is ahead uses nothing up, and one that is behind adds nothing.
/// </summary>
public struct InfinitePeriod
{
    /// <summary>The universal time of the end. The last possible date if the clock was behind when time was added.</summary>
    public DateTime EndTime;

    /// <summary>The end as <see cref="TimeModule.PlayedTime"/>.</summary>
    public TimeSpan PlayedEnd;

    public readonly bool IsRunning => LeftUntil(EndTime) >= TimeSpan.Zero;

    /// <summary>Lets a running period grow, or begins a new one.</summary>
    public void Extend(TimeSpan duration)
    {
        if (GameSystem.FindModule<TimeModule>() is not { } clock) return;
        var left = LeftUntil(EndTime);
        var now = clock.UniversalTime;
        var from = left < TimeSpan.Zero ? now : DateTimeEx.Min(EndTime, now + left);
        EndTime = clock.IsBehind || duration > DateTime.MaxValue - from ? DateTime.MaxValue : from + duration;
        // While the clock is ahead, the date says that nothing is left. The counter knows better.
        PlayedEnd = (PlayedEnd > clock.PlayedTime ? PlayedEnd : clock.PlayedTime) + duration;
    }

    /// <param name="customEndTimeTick">An end to count to in place of the date, in ticks; 0 for none.</param>
    public readonly int SecondsLeft(long customEndTimeTick = 0) =>
        (int)Math.Clamp(LeftUntil(customEndTimeTick == 0 ? EndTime : new(customEndTimeTick)).TotalSeconds, 0, int.MaxValue);

    readonly TimeSpan LeftUntil(DateTime end)
    {
        if (GameSystem.FindModule<TimeModule>() is not { } clock) return TimeSpan.Zero;
        var (byDate, byCounter) = (end - clock.UniversalTime, PlayedEnd - clock.PlayedTime);
        return byDate < byCounter ? byDate : byCounter;
    }
}
