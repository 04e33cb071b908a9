using System.Reflection;

namespace Varnok;

/// <summary>
/// Corrects saved times when the clock turns out to have run ahead. Otherwise offers, events or endless lives would only start at the
/// wrong date, or last until then. What was saved in the meantime is moved back with the clock, so that it has as much time left as before;
/// earlier plans are right. Free gifts use <see cref="StashTimes"/>, which handles this itself.
/// </summary>
static class SavedClock
{
    /// <summary>Smaller differences between two clocks don't count.</summary>
    static readonly TimeSpan tolerance = TimeSpan.FromHours(1);

    /// <param name="now">The universal time that the server has just sent.</param>
    public static void Follow(DateTime now)
    {
        var lastSave = BasicStorage.LastSaveTime == default ? now : BasicStorage.LastSaveTime;
        var plans = BasicStorage.PlannedTimes.ToDictionary();
        BasicStorage.PlannedTimes.Clear();
        MoveTimes(time =>
        {
            // What is new since the last login was saved by the same clock as the last save.
            var savedAt = plans.GetValueOrDefault(time, lastSave);
            if (savedAt - now > tolerance && time.ToUniversalTime() > now) (time, savedAt) = (MovedBack(time), now);
            if (time.ToUniversalTime() > savedAt) BasicStorage.PlannedTimes[time] = savedAt;
            return time;
        });
        if (lastSave - now > tolerance) BasicStorage.LastSaveTime = now;
        StorageModule.Save<BasicStorage>();

        // A damaged save may contain any year, which must not lead to a time before the first.
        DateTime MovedBack(DateTime time) => new(Math.Max(time.Ticks - (lastSave - now).Ticks, 0), time.Kind);
    }

    static void MoveTimes(Func<DateTime, DateTime> move)
    {
        foreach (var field in typeof(BasicStorage).GetFields(BindingFlags.Public | BindingFlags.Static))
            if (field.Name != nameof(BasicStorage.LastSaveTime) && field.GetValue(null) is DateTime time && time != DateTime.MaxValue)
                field.SetValue(null, move(time));
        foreach (var key in StashStorage.LongKeys.Keys.Except(StashStorage.StringKeys.Keys).Where(StashStorage.HasTime).ToArray())
        {
            var time = StashStorage.GetDateTime(key, default);
            if (move(time) is var moved && moved != time) StashStorage.SetDateTime(key, moved);
        }
    }
}
