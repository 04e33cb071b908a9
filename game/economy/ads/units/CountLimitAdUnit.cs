namespace Varnok;

/// <summary>A placement that allows a few watches in each window of the day. The first window begins at midnight.</summary>
public abstract class CountLimitAdUnit : AdUnit
{
    const float HOURS_A_DAY = 24;

    /// <summary>Watches in one window.</summary>
    public virtual int MaxWatchCount => 2;

    /// <summary>Windows in a day.</summary>
    public virtual int ResetCycle => 3;

    /// <summary>Hours of one window.</summary>
    public float CycleLength => HOURS_A_DAY / ResetCycle;

    /// <summary>Adverts shown in the window of the last attempt.</summary>
    public int CurrentWatchCount
    {
        get => StashStorage.GetInt(CurrentWatchCountKey, defValue: 0);
        set => StashStorage.SetInt(CurrentWatchCountKey, value);
    }

    string CurrentWatchCountKey => field ??= $"{Kind}AdCurrentWatchCount";

    public int GetWatchableCount() => MaxWatchCount - CountWatches();
    public DateTime GetNextResetTime() => CalculateNextResetTime(TimeModule.ClockTime);

    /// <summary>The end of the window that holds the time; a time on the border is its own end.</summary>
    public DateTime CalculateNextResetTime(DateTime clockTime) =>
        clockTime.Date.AddHours(CycleLength * MathF.Ceiling((float)clockTime.TimeOfDay.TotalHours / CycleLength));

    public override bool IsAvailable() => GetWatchableCount() > 0;

    public override void UpdateWatchTime(bool isStarted)
    {
        CurrentWatchCount = CountWatches() + (isStarted ? 1 : 0);
        base.UpdateWatchTime(isStarted);
    }

    /// <summary>Adverts shown in the present window. It may be another than the last attempt's, and not only a later one: clocks are set.</summary>
    int CountWatches()
    {
        var now = TimeModule.ClockTime;
        if (IsSameWindow(LastWatchTime, now)) return CurrentWatchCount;
        var count = 0;
        foreach (var time in Shown.All)
            if (IsSameWindow(time, now))
                count++;
        return count;
    }

    /// <summary>A watch on the border belongs to the window that ends there, and so to none that is still open.</summary>
    bool IsSameWindow(DateTime watch, DateTime now) => CalculateNextResetTime(watch) is var end && now < end && now >= end.AddHours(-CycleLength);
}
