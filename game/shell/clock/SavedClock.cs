using System.Reflection;

namespace Varnok;

/// <summary>
/// Keeps saved times sensible when the machine's clock was wrong for a while. A time that was saved by a clock further on than the present one
/// is moved back with it, so that as much is left until then as before; otherwise an offer or event would only begin at the wrong date, or
/// last until then. Nobody can tell whether that clock was ahead or this one is behind. So the time is noted as it was, and holds again as
/// soon as the clock has come so far.
/// </summary>
/// <remarks>Free gifts use <see cref="StashTimes"/>, and what is paid for by time <see cref="InfinitePeriod"/>.</remarks>
public static class SavedClock
{
    static readonly string[] ownTimes = [nameof(BasicStorage.LastSaveTime), nameof(BasicStorage.LatestTime)];
    static readonly TimeSpan longestAbsence = TimeSpan.FromDays(1);

    /// <summary>A time as it was saved, and the universal time of that.</summary>
    public struct Note(DateTime time, DateTime at)
    {
        public DateTime Time = time, At = at;
    }

    /// <param name="now">The universal time that the server has just sent.</param>
    public static void Follow(DateTime now)
    {
        var lastSave = BasicStorage.LastSaveTime == default ? now : BasicStorage.LastSaveTime;
        var leap = now - lastSave;
        var notes = BasicStorage.PlannedTimes.ToDictionary();
        BasicStorage.PlannedTimes.Clear();
        MoveTimes(time =>
        {
            // What is new since the last login was saved by the same clock as the last save. What was past by then is right for any clock that
            // has come so far.
            // A note from a later time than the clock is known to have come to is from when it was ahead.
            var note = notes.TryGetValue(time, out var known) && known.At <= BasicStorage.LatestTime
                ? known
                : new(time, DateTimeEx.Min(time.ToUniversalTime(), lastSave));
            if (note.At <= now) time = note.Time;
            // A clock that is still behind, but by less, hasn't let days go by.
            else if (leap < TimeSpan.Zero ? time.ToUniversalTime() > now : leap > longestAbsence && time != note.Time) time = Moved(time);
            if (time != note.Time || time.ToUniversalTime() > note.At) BasicStorage.PlannedTimes[time] = note;
            return time;
        });
        BasicStorage.LastSaveTime = now;
        StorageModule.Save<BasicStorage>();

        // A damaged save may contain any year, which must not lead to a time before the first.
        DateTime Moved(DateTime time) => new(Math.Clamp(time.Ticks + leap.Ticks, 0, DateTime.MaxValue.Ticks), time.Kind);
    }

    static void MoveTimes(Func<DateTime, DateTime> move)
    {
        foreach (var field in typeof(BasicStorage).GetFields(BindingFlags.Public | BindingFlags.Static))
            if (!ownTimes.Contains(field.Name) && field.GetValue(null) is DateTime time && time != DateTime.MaxValue)
                field.SetValue(null, move(time));
        BasicStorage.LastHeartChargeTick = MoveTicks(BasicStorage.LastHeartChargeTick);
        BasicStorage.LastBatteryPackChargeTick = MoveTicks(BasicStorage.LastBatteryPackChargeTick);
        foreach (var key in StashStorage.LongKeys.Keys.Except(StashStorage.StringKeys.Keys).Where(StashStorage.HasTime).ToArray())
        {
            var time = StashStorage.GetDateTime(key, default);
            if (move(time) is var moved && moved != time) StashStorage.SetDateTime(key, moved);
        }

        long MoveTicks(long ticks) => move(new(Math.Clamp(ticks, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc)).Ticks;
    }
}
