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

    public float GetTime() => Time(type);

    public static float Time(ClockType type) => type switch
    {
        ClockType.EngineRealtime => Engine.Time.SinceStartup,
        ClockType.EngineFrameTime => Engine.Time.Now,
        ClockType.EngineFixedFrameTime => Engine.Time.FixedNow,
        _ => (float)(Engine.Time.LocalNow - baseTime).TotalSeconds,
    };
}
