namespace Varnok;

/// <summary>The time by which offers and piggy banks begin and end: the game's own, and what a developer has added to it.</summary>
public static class OfferClock
{
    public static DateTime Now => TimeModule.Now() + BasicStorage.TimeAdjustForDev;
    public static DateTime UtcNow => TimeModule.UtcNow() + BasicStorage.TimeAdjustForDev;

    /// <summary>Empty once the end has passed.</summary>
    /// <param name="isCapped">More than a month shows as no time at all: only a clock that was set back leaves so much.</param>
    public static string GetRemainTimeText(DateTime end, bool isCapped)
    {
        var remain = end - Now;
        if (remain < TimeSpan.Zero) return "";
        return isCapped ? EventTimer.Format(remain) : I18N.GetLocalizedTimeSpan(remain);
    }
}
