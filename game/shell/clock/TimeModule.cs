namespace Varnok;

/// <summary>
/// A clock that agrees with the server. It is set at each login and then follows the device's uptime, so that changing the date during a
/// run has no effect.
/// </summary>
public class TimeModule : Module
{
    /// <summary>Smaller differences between two clocks don't count.</summary>
    static readonly TimeSpan tolerance = TimeSpan.FromMinutes(5);

    /// <summary>
    /// After so many starts in a row, a clock that seems to be far behind is right: it was ahead for once. A shorter lead is soon made up for.
    /// </summary>
    const int STARTS_TO_BELIEVE = 10;
    static readonly TimeSpan farBehind = TimeSpan.FromDays(30);

    DateTime baseTime;
    TimeSpan basePlayedTime;
    long baseUptime;

    /// <summary>Sent when the server's time is known, so that timers can start.</summary>
    public class Initialized : MessageBase;

    public bool IsInitialized { get; set; }

    public DateTime UniversalTime => CheckInitialized() ? baseTime + GetTimeSpan() : Time.UtcNow;

    /// <summary>The time in the player's time zone.</summary>
    public DateTime ClockTime => UniversalTime.ToLocalTime().ToClockTime();

    /// <summary>How long the game has run in all, whatever the clock showed.</summary>
    public TimeSpan PlayedTime => basePlayedTime + GetTimeSpan();

    /// <summary>Whether the clock has shown a later time before: it is behind now, or was ahead then.</summary>
    public bool IsBehind => BasicStorage.LatestTime - UniversalTime > tolerance;

    public static DateTime UtcNow() => GameSystem.FindModule<TimeModule>()?.UniversalTime ?? Time.UtcNow;
    public static DateTime Now() => GameSystem.FindModule<TimeModule>()?.ClockTime ?? Time.LocalNow.ToClockTime();

    /// <summary>Returns the time since the clock was set.</summary>
    public TimeSpan GetTimeSpan() => TimeSpan.FromMilliseconds(DeviceUptime.GetSystemUptime() - baseUptime);

    /// <summary>Notes in the save what the next login compares with its own time.</summary>
    public void Remember()
    {
        if (!IsInitialized) return;
        BasicStorage.LastSaveTime = UniversalTime;
        BasicStorage.LatestTime = DateTimeEx.Max(BasicStorage.LatestTime, UniversalTime);
        BasicStorage.PlayedTime = PlayedTime;
    }

    public override void OnUnregistering()
    {
        Remember();
        IsInitialized = false;
    }

    static void JudgeClock(DateTime utc)
    {
        // Saves from before the latest time was noted have only the last one.
        BasicStorage.LatestTime = DateTimeEx.Max(BasicStorage.LatestTime, DateTimeEx.Max(BasicStorage.LastSaveTime, utc));
        var isFarBehind = BasicStorage.LatestTime - utc > farBehind;
        BasicStorage.StartsBehind = isFarBehind && utc >= BasicStorage.LastSaveTime ? BasicStorage.StartsBehind + 1 : 0;
        if (BasicStorage.StartsBehind >= STARTS_TO_BELIEVE) (BasicStorage.LatestTime, BasicStorage.StartsBehind) = (utc, 0);
    }

    bool CheckInitialized()
    {
        if (!IsInitialized) LogSystem.Error("TimeModule not initialized!!!");
        return IsInitialized;
    }

    void Synchronise(DateTime utc)
    {
        basePlayedTime = IsInitialized ? PlayedTime : BasicStorage.PlayedTime;
        (baseTime, baseUptime) = (utc, DeviceUptime.GetSystemUptime());
        if (!IsInitialized) JudgeClock(utc);
        SavedClock.Follow(utc);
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
