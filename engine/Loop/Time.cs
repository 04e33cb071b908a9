namespace Engine;

/// <summary>All clocks of the program. Game time stands still within a frame and follows <see cref="Scale"/>.</summary>
public static class Time
{
    public static float Now { get; internal set; }
    public static float Delta { get; internal set; }
    public static float UnscaledNow { get; internal set; }
    public static float UnscaledDelta { get; internal set; }
    public static float FixedNow { get; internal set; }
    public static float FixedDelta { get; set; } = 0.02f;

    /// <summary>Real seconds; moves within a frame and may be read on any thread.</summary>
    public static float SinceStartup => throw new NotImplementedException();

    public static DateTime UtcNow => throw new NotImplementedException();
    public static DateTime LocalNow => throw new NotImplementedException();

    /// <summary>Seconds since the machine's start, counting through sleep; nobody can set it.</summary>
    public static double Uptime => throw new NotImplementedException();

    /// <summary>0 stops game time only.</summary>
    public static float Scale { get; set; } = 1;

    public static int FrameCount { get; internal set; }

    /// <summary>While any is held, a headless clock is no faster than real time.</summary>
    public static IDisposable RealPace() => throw new NotImplementedException();
}
