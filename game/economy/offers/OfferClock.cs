namespace Varnok;

/// <summary>The time by which offers and piggy banks begin and end: the game's own time, plus what developers have added to it.</summary>
public static class OfferClock
{
    public static DateTime Now => TimeModule.Now() + BasicStorage.TimeAdjustForDev;
    public static DateTime UtcNow => TimeModule.UtcNow() + BasicStorage.TimeAdjustForDev;

    /// <summary>Returns the time until the end as text; empty once that has passed.</summary>
    /// <param name="isCapped">Whether more than 30 days count as none, as for events.</param>
    public static string GetRemainTimeText(DateTime end, bool isCapped)
    {
        var remain = end - Now;
        if (remain < TimeSpan.Zero) return "";
        return isCapped ? EventTimer.Format(remain) : I18N.GetLocalizedTimeSpan(remain);
    }
}
