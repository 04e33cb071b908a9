using System.Reflection;

namespace Varnok;

/// <summary>
/// Corrects saved times when the clock turns out to have run ahead. Otherwise offers, events or endless lives would only start at the
/// wrong date, or last until then. They are moved back with the clock, so that each has as much time left as before. Free gifts use
/// <see cref="StashTimes"/>, which handles this itself.
/// </summary>
static class SavedClock
{
    /// <summary>The game plans nothing further ahead than this.</summary>
    static readonly TimeSpan furthestPlan = TimeSpan.FromDays(31);

    /// <summary>Smaller differences between two clocks don't count.</summary>
    static readonly TimeSpan tolerance = TimeSpan.FromHours(1);

    /// <param name="now">The universal time that the server has just sent.</param>
    /// <param name="isStart">True for the first login since the program started.</param>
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

        // A damaged save may contain any year, which must not lead to a time before the first.
        DateTime MovedBack(DateTime time) => new(Math.Max(time.Ticks - ahead.Ticks, 0), time.Kind);

        // Future times that were saved before the last run belong to the right clock.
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
