namespace Varnok;

/// <summary>
/// A period in which lives or a booster cost nothing. It ends at a date, since it goes on while the game is closed. But it was paid for, and
/// a machine's clock may be wrong for a while. So it also ends on the counter of played time, and what comes first counts: a clock that is
/// behind adds nothing. One that is ahead uses nothing up, since an end whose date is past is kept beside the next one.
/// </summary>
public sealed class InfinitePeriod
{
    /// <summary>How many ends are kept. More only come when a clock stays ahead while one present after the other runs out.</summary>
    const int MOST_ENDS = 5;

    /// <summary>The ends from the earliest to the latest that was given. The one that leaves the most time counts.</summary>
    public List<End> Ends { get; } = [];

    public bool IsRunning => Left >= TimeSpan.Zero;

    /// <summary>The universal time of a running period's end, by the present clock.</summary>
    public DateTime EndTime => TimeModule.UtcNow() + Left;

    TimeSpan Left
    {
        get
        {
            var most = new TimeSpan(-1);
            if (GameSystem.FindModule<TimeModule>() is not { } clock) return most;
            foreach (var end in Ends)
            {
                var (byDate, byCounter) = (end.Date - clock.UniversalTime, end.Played - clock.PlayedTime);
                var left = byDate < byCounter ? byDate : byCounter;
                if (left > most) most = left;
            }
            return most;
        }
    }

    /// <summary>Lets a running period grow, or begins a new one.</summary>
    public void Extend(TimeSpan duration)
    {
        if (GameSystem.FindModule<TimeModule>() is not { } clock) return;
        Ends.RemoveAll(end => end.Played < clock.PlayedTime);
        // While the clock is behind, nobody knows the date at which a present ends.
        if (!IsRunning || clock.IsBehind && !Ends.Exists(end => end.HasNoDate))
            Ends.Add(new() { Date = clock.IsBehind ? DateTime.MaxValue : clock.UniversalTime, Played = clock.PlayedTime });
        if (Ends.Count > MOST_ENDS) Ends.RemoveAt(0);
        for (var i = 0; i < Ends.Count; i++)
        {
            var (date, played) = (Ends[i].Date, Ends[i].Played);
            if (Ends[i].HasNoDate && !clock.IsBehind) date = clock.UniversalTime + (played - clock.PlayedTime);
            Ends[i] = new() { Date = duration > DateTime.MaxValue - date ? DateTime.MaxValue : date + duration, Played = played + duration };
        }
    }

    /// <param name="customEndTimeTick">An end to count to in place of the saved ones, in ticks; 0 for none.</param>
    public int SecondsLeft(long customEndTimeTick = 0)
    {
        var left = customEndTimeTick == 0 ? Left : new DateTime(customEndTimeTick) - TimeModule.UtcNow();
        return (int)Math.Clamp(left.TotalSeconds, 0, int.MaxValue);
    }

    /// <summary>An end as a universal time, and as <see cref="TimeModule.PlayedTime"/>.</summary>
    public struct End
    {
        public DateTime Date;
        public TimeSpan Played;

        public readonly bool HasNoDate => Date == DateTime.MaxValue;
    }
}
