namespace Quorin;

/// <summary>Clocks that run on while the game is paused.</summary>
public static class TimeEx
{
    /// <summary>Steady seconds for delays; setting the device's clock does not move them.</summary>
    public static float Time => Engine.Time.SinceStartup;

    public static float RealtimeSinceStartup => Engine.Time.SinceStartup;

    /// <summary>The wall clock so many seconds from now, to the millisecond.</summary>
    public static DateTime TimeAfterDelay(float delay) =>
        Engine.Time.LocalNow.AddMilliseconds(Math.Round(delay * 1000.0));
}
