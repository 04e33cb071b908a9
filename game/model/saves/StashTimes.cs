namespace Varnok.Model;

/// <summary>
/// Remembers when the player had something free that comes again after a while. Anybody can change the device's clock, so the stash keeps
/// the last few times. One that lies in the future closes nothing, and the one before it counts; once its date has come, it counts again,
/// unless the gift was taken shortly before. So a wrong date closes no gift, and changing the clock back and forth brings none twice for the
/// same date.
/// </summary>
/// <param name="key">The stash keeps the last time under this key and, among its texts, the list of all.</param>
public sealed class StashTimes(string key)
{
    const int KEPT = 20;

    /// <summary>A time that is ahead by less comes from a clock that was set back a little: the gift was taken just now.</summary>
    static readonly TimeSpan justNow = TimeSpan.FromHours(1);

    const char SEPARATOR = '|';

    string? text;
    DateTime[] times = [];

    /// <summary>The times in the order in which they were added. The dates themselves may be in any order.</summary>
    public ReadOnlySpan<DateTime> All
    {
        get
        {
            // Buttons ask for this in every frame, so the text is only read again when it has changed.
            var saved = StashStorage.GetString(key, defValue: null);
            if (!ReferenceEquals(saved, text)) (text, times) = (saved, Read(saved));
            return times;
        }
    }

    public void Add(DateTime time)
    {
        var kept = All.ToArray().TakeLast(KEPT - 1).Append(time);
        StashStorage.SetString(key, string.Join(SEPARATOR, kept.Select(each => each.Ticks)));
        StashStorage.SetDateTime(key, time);
    }

    public void Clear()
    {
        StashStorage.RemoveString(key);
        StashStorage.RemoveTime(key);
    }

    /// <summary>Returns the latest time that counts now; the earliest possible date when there is none.</summary>
    /// <param name="wait">How long the gift stays closed, and how long it may do so from now on.</param>
    public DateTime LastAt(DateTime now, TimeSpan wait)
    {
        var last = DateTime.MinValue;
        foreach (var time in All) last = Later(last, time, now, wait);
        return Later(last, StashStorage.GetDateTime(key, DateTime.MinValue), now, wait);
    }

    /// <summary>Returns which of two times counts now, of which the second was added later.</summary>
    /// <inheritdoc cref="LastAt"/>
    public static DateTime Later(DateTime one, DateTime other, DateTime now, TimeSpan wait)
    {
        if (other - now >= wait || other - now >= justNow) return one;
        // An earlier date that was added later shows that the clock was set back in between. The next gift must not wait for both.
        return other > one || one - other < wait ? DateTimeEx.Min(other, now) : one;
    }

    /// <summary>Reads the list of times. A part that is no time becomes the earliest possible date.</summary>
    static DateTime[] Read(string? saved) => saved == null
        ? []
        : [.. saved.Split(SEPARATOR).Select(part => new DateTime(Math.Clamp(StringConv.ToLong(part, 0), 0, DateTime.MaxValue.Ticks)))];
}
