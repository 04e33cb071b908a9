namespace Varnok;

/// <summary>Calculates periods in which lives or a booster cost nothing, by the server's clock.</summary>
static class InfinitePeriod
{
    /// <summary>Returns the new end after extending a period: a running one grows, and otherwise a new one begins now.</summary>
    public static DateTime Extend(DateTime end, TimeSpan duration)
    {
        var from = Math.Max(end.Ticks, TimeModule.UtcNow().Ticks);
        return new(Math.Clamp(from + duration.Ticks, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
    }

    /// <param name="customEndTimeTick">An end to count to instead, in ticks; 0 for none.</param>
    public static int SecondsLeft(DateTime end, long customEndTimeTick)
    {
        var ticks = (customEndTimeTick != 0 ? customEndTimeTick : end.Ticks) - TimeModule.UtcNow().Ticks;
        return (int)Math.Clamp(ticks / TimeSpan.TicksPerSecond, 0, int.MaxValue);
    }
}
