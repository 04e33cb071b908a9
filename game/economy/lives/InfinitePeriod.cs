namespace Varnok;

/// <summary>Calculates the periods in which lives or a booster cost nothing. They go on while the game is closed.</summary>
static class InfinitePeriod
{
    /// <summary>Returns the new end: a running period grows, and otherwise one begins now.</summary>
    public static DateTime Extend(DateTime end, TimeSpan duration) => DateTimeEx.Max(end, TimeModule.UtcNow()) + duration;

    /// <param name="customEndTimeTick">An end to count to instead, in ticks; 0 for none.</param>
    public static int SecondsLeft(DateTime end, long customEndTimeTick)
    {
        var ticks = (customEndTimeTick != 0 ? customEndTimeTick : end.Ticks) - TimeModule.UtcNow().Ticks;
        return (int)Math.Clamp(ticks / TimeSpan.TicksPerSecond, 0, int.MaxValue);
    }
}
