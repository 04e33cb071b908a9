namespace Quorin;

public enum ClockType
{
    /// <summary>Real seconds: never stands still, follows no time scale.</summary>
    EngineRealtime,

    /// <summary>Game seconds, the same for a whole frame.</summary>
    EngineFrameTime,
    EngineFixedFrameTime,

    /// <summary>The wall clock, which the player may set.</summary>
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

    /// <summary>For the difference of two times, which may both lie days after the start.</summary>
    public double GetPreciseTime() => type switch
    {
        ClockType.EngineRealtime => Engine.Time.Clock,
        ClockType.EngineFrameTime => Engine.Time.GameClock,
        ClockType.EngineFixedFrameTime => Engine.Time.FixedNow,
        _ => (Engine.Time.LocalNow - baseTime).TotalSeconds,
    };
}
