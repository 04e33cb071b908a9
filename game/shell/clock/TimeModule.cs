namespace Varnok;

/// <summary>The clock that agrees with the server's: set at each login, and carried on by the device's uptime, which players cannot change.</summary>
public class TimeModule : Module
{
    DateTime baseTime;
    long baseUptime;

    /// <summary>The server's time is known; timers may begin.</summary>
    public class Initialized : MessageBase;

    public bool IsInitialized { get; set; }

    public DateTime UniversalTime => CheckInitialized() ? baseTime + GetTimeSpan() : Time.UtcNow;

    /// <summary>On the clocks of the place where the player is.</summary>
    public DateTime ClockTime => (CheckInitialized() ? baseTime.ToLocalTime() + GetTimeSpan() : Time.LocalNow).ToClockTime();

    public static DateTime UtcNow() => GameSystem.FindModule<TimeModule>()?.UniversalTime ?? Time.UtcNow;
    public static DateTime Now() => GameSystem.FindModule<TimeModule>()?.ClockTime ?? Time.LocalNow.ToClockTime();

    /// <summary>Since the clock was set.</summary>
    public TimeSpan GetTimeSpan() => TimeSpan.FromMilliseconds(DeviceUptime.GetSystemUptime() - baseUptime);

    public override void OnUnregistering() => IsInitialized = false;

    bool CheckInitialized()
    {
        if (!IsInitialized) LogSystem.Error("TimeModule not initialized!!!");
        return IsInitialized;
    }

    void Synchronise(DateTime utc)
    {
        SavedClock.Follow(utc, isStart: !IsInitialized);
        (baseTime, baseUptime) = (utc, DeviceUptime.GetSystemUptime());
        if (IsInitialized) return;
        IsInitialized = true;
        new Initialized().Dispatch();
    }

    [ReplyHandler]
    void Handler(LoginReq reply)
    {
        if (reply.Success) Synchronise(reply.ServerTime);
    }

    /// <summary>Batches run without a server.</summary>
    [Handler]
    void Handler(Scouter.BatchModeStarted msg) => Synchronise(Time.UtcNow);
}
