namespace Quorin;

public enum ClockType
{
    /// <summary>Seconds of real time, which never stop and follow no time scale.</summary>
    EngineRealtime,

    /// <summary>Seconds of game time, which stay the same during a frame.</summary>
    EngineFrameTime,
    EngineFixedFrameTime,

    /// <summary>The device's date and time, which the player can change.</summary>
    DateTime,
    Default = EngineFrameTime,
}

/// <summary>Reads one of the clocks, in seconds.</summary>
public readonly struct Clock(ClockType type)
{
    static readonly DateTime baseTime = Engine.Time.LocalNow;

    public ClockType Type => type;

    public float GetTime() => (float)GetPreciseTime();

    public static float Time(ClockType type) => new Clock(type).GetTime();

    /// <summary>The time in double precision. Use it for differences, which stay exact even days after the start.</summary>
    public double GetPreciseTime() => type switch
    {
        ClockType.EngineRealtime => Engine.Time.Clock,
        ClockType.EngineFrameTime => Engine.Time.GameClock,
        ClockType.EngineFixedFrameTime => Engine.Time.FixedNow,
        _ => (Engine.Time.LocalNow - baseTime).TotalSeconds,
    };
}
