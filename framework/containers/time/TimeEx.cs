namespace Quorin;

/// <summary>Clocks that run on while the game is paused.</summary>
public static class TimeEx
{
    /// <summary>
    /// What a moment may be missed by: seconds in a float are no finer after hours of play, and a wait of three frames is to last
    /// three frames whenever it begins.
    /// </summary>
    public const float ROUNDING = 0.001f;

    /// <summary>Steady seconds for delays; setting the device's clock does not move them.</summary>
    public static float Time => Engine.Time.SinceStartup;

    public static float RealtimeSinceStartup => Engine.Time.SinceStartup;

    /// <summary>Game time has come to that moment.</summary>
    public static bool HasCome(float gameTime) => Engine.Time.Now >= gameTime - ROUNDING;

    /// <summary>The wall clock so many seconds from now, to the millisecond.</summary>
    public static DateTime TimeAfterDelay(float delay) =>
        Engine.Time.LocalNow.AddMilliseconds(Math.Round(delay * 1000.0));
}
