namespace Quorin;

/// <summary>Clocks for delays that go on while the game is paused, and comparison of game times.</summary>
public static class TimeEx
{
    /// <summary>
    /// Seconds by which a moment may be missed. After hours of play a float is no more exact than this, and a wait of three frames must
    /// always last three frames.
    /// </summary>
    public const float ROUNDING = 0.001f;

    /// <summary>Seconds since the program started. Changing the device's clock does not affect them.</summary>
    public static float Time => Engine.Time.SinceStartup;

    public static float RealtimeSinceStartup => Engine.Time.SinceStartup;

    /// <summary>Whether the game clock has reached that time, in seconds; allows for <see cref="ROUNDING"/>.</summary>
    public static bool HasCome(float gameTime) => Engine.Time.Now >= gameTime - ROUNDING;

    /// <summary>The local date and time in <paramref name="delay"/> seconds.</summary>
    public static DateTime TimeAfterDelay(float delay) =>
        Engine.Time.LocalNow.AddMilliseconds(Math.Round(delay * 1000.0));
}
