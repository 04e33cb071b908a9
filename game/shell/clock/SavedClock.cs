using System.Reflection;

namespace Varnok;

/// <summary>
/// Follows a clock that turns out to have run ahead. What was saved by it would wait for its date, or last until then: offers, pop-ups,
/// endless lives, events. So those times move back with the clock: what has begun did so just now, and as much is left of it as there was.
/// Free gifts have <see cref="StashTimes"/>, which look after themselves.
/// </summary>
static class SavedClock
{
    /// <summary>Nothing that the game plans reaches further ahead.</summary>
    static readonly TimeSpan furthestPlan = TimeSpan.FromDays(31);

    /// <summary>Two clocks may differ by so much.</summary>
    static readonly TimeSpan tolerance = TimeSpan.FromHours(1);

    /// <param name="now">The universal time that the server has just told.</param>
    /// <param name="isStart">It is the first login of this run.</param>
    public static void Follow(DateTime now, bool isStart)
    {
        var (lastStart, ahead) = (BasicStorage.LastStartTime, BasicStorage.LastSaveTime - now);
        var wasAhead = ahead > tolerance;
        if (wasAhead)
        {
            MoveTimes(time => IsOfWrongClock(time.ToUniversalTime()) ? MovedBack(time) : time);
            BasicStorage.LastSaveTime = now;
        }
        if (isStart || wasAhead) BasicStorage.LastStartTime = now;

        // A damaged save may hold any year.
        DateTime MovedBack(DateTime time) => new(Math.Max(time.Ticks - ahead.Ticks, 0), time.Kind);

        // What was saved before that run, and is still to come, was planned by the right clock.
        bool IsOfWrongClock(DateTime time) => time > lastStart || time > now + furthestPlan;
    }

    static void MoveTimes(Func<DateTime, DateTime> move)
    {
        foreach (var field in typeof(BasicStorage).GetFields(BindingFlags.Public | BindingFlags.Static))
            if (field.GetValue(null) is DateTime time && time != DateTime.MaxValue)
                field.SetValue(null, move(time));
        foreach (var key in StashStorage.LongKeys.Keys.Except(StashStorage.StringKeys.Keys).Where(StashStorage.HasTime).ToArray())
            StashStorage.SetDateTime(key, move(StashStorage.GetDateTime(key, default)));
        StorageModule.Save<BasicStorage>();
    }
}
