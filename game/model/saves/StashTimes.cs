namespace Varnok.Model;

/// <summary>
/// When something free was had that comes again after a while. Anybody can set the machine's clock, so the stash keeps the last few times.
/// One that lies ahead closes nothing, and the one before it counts; at its own date it counts again. So a wrong date closes no gift, and
/// going there and back brings none twice.
/// </summary>
/// <param name="key">The stash keeps the last time under it, and the list among its texts.</param>
public sealed class StashTimes(string key)
{
    const int KEPT = 20;
    const char SEPARATOR = '|';

    string? text;
    DateTime[] times = [];

    /// <summary>In the order in which they were added; the dates may be in any.</summary>
    public ReadOnlySpan<DateTime> All
    {
        get
        {
            // Buttons ask in every frame.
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

    /// <summary>The latest that counts now; the earliest date when there is none.</summary>
    /// <param name="wait">How long the gift stays closed. A time that lies further ahead is one of a wrong clock.</param>
    public DateTime LastAt(DateTime now, TimeSpan wait)
    {
        var last = Later(DateTime.MinValue, StashStorage.GetDateTime(key, DateTime.MinValue));
        foreach (var time in All) last = Later(last, time);
        return last;

        DateTime Later(DateTime one, DateTime other) => other > one && other - now < wait ? other : one;
    }

    /// <summary>What is no time counts as the earliest date.</summary>
    static DateTime[] Read(string? saved) => saved == null
        ? []
        : [.. saved.Split(SEPARATOR).Select(part => new DateTime(Math.Clamp(StringConv.ToLong(part, 0), 0, DateTime.MaxValue.Ticks)))];
}
