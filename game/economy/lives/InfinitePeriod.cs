namespace Varnok;

/// <summary>Reckons with the end of a period in which lives or a booster cost nothing, on the server's clock.</summary>
static class InfinitePeriod
{
    /// <summary>The new end: a running period grows, any other begins now.</summary>
    public static DateTime Extend(DateTime end, TimeSpan duration)
    {
        var from = Math.Max(end.Ticks, TimeModule.UtcNow().Ticks);
        return new(Math.Clamp(from + duration.Ticks, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
    }

    /// <param name="customEndTimeTick">Unless it is 0, it stands in for the end.</param>
    public static int SecondsLeft(DateTime end, long customEndTimeTick)
    {
        var ticks = (customEndTimeTick != 0 ? customEndTimeTick : end.Ticks) - TimeModule.UtcNow().Ticks;
        return (int)Math.Clamp(ticks / TimeSpan.TicksPerSecond, 0, int.MaxValue);
    }
}
