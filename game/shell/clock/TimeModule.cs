namespace Varnok;

/// <summary>
/// A clock that agrees with the server. It is set at each login and then follows the device's uptime, so that changing the date during a
/// run has no effect. It never goes back, not even from one run to the next: the server sees to that.
/// </summary>
public class TimeModule : Module
{
    /// <summary>A difference by which the two clocks may be apart although the game is whole days ahead.</summary>
    static readonly TimeSpan tolerance = TimeSpan.FromMinutes(10);

    DateTime baseTime;
    long baseUptime;

    /// <summary>Sent when the server's time is known, so that timers can start.</summary>
    public class Initialized : MessageBase;

    public bool IsInitialized { get; set; }

    public DateTime UniversalTime => CheckInitialized() ? baseTime + GetTimeSpan() : Time.UtcNow;

    /// <summary>The time in the player's time zone.</summary>
    public DateTime ClockTime => UniversalTime.ToLocalTime().ToClockTime();

    /// <summary>
    /// How many whole days the machine's calendar is behind, which is where the player looks for a date. Hours don't count: after the next
    /// start, the game waits until the machine has made up for them.
    /// </summary>
    public int DaysAhead => (UniversalTime - Time.UtcNow + tolerance).Days;

    public static DateTime UtcNow() => GameSystem.FindModule<TimeModule>()?.UniversalTime ?? Time.UtcNow;
    public static DateTime Now() => GameSystem.FindModule<TimeModule>()?.ClockTime ?? Time.LocalNow.ToClockTime();

    /// <summary>Returns the time since the clock was set.</summary>
    public TimeSpan GetTimeSpan() => TimeSpan.FromMilliseconds(DeviceUptime.GetSystemUptime() - baseUptime);

    public override void OnUnregistering() => IsInitialized = false;

    bool CheckInitialized()
    {
        if (!IsInitialized) LogSystem.Error("TimeModule not initialized!!!");
        return IsInitialized;
    }

    void Synchronise(DateTime utc)
    {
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

    /// <summary>Sets the clock for the automatic tester, which runs without a server.</summary>
    [Handler]
    void Handler(Scouter.BatchModeStarted msg) => Synchronise(Time.UtcNow);
}
