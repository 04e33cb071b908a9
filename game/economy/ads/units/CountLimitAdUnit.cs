namespace Varnok;

/// <summary>Allows a few watches in each window of the day. Windows are equally long, and the first begins at midnight.</summary>
public abstract class CountLimitAdUnit : AdUnit
{
    const float HOURS_A_DAY = 24;

    /// <summary>The number of watches that one window allows.</summary>
    public virtual int MaxWatchCount => 2;

    /// <summary>The number of windows in a day.</summary>
    public virtual int ResetCycle => 3;

    /// <summary>The length of a window in hours.</summary>
    public float CycleLength => HOURS_A_DAY / ResetCycle;

    /// <summary>The number of adverts shown in the window of the last attempt.</summary>
    public int CurrentWatchCount
    {
        get => StashStorage.GetInt(CurrentWatchCountKey, defValue: 0);
        set => StashStorage.SetInt(CurrentWatchCountKey, value);
    }

    string CurrentWatchCountKey => field ??= $"{Kind}AdCurrentWatchCount";

    public int GetWatchableCount() => MaxWatchCount - CountWatches();
    public DateTime GetNextResetTime() => CalculateNextResetTime(TimeModule.ClockTime);

    /// <summary>Returns the end of the window that contains this time. A time exactly between two windows is returned unchanged.</summary>
    public DateTime CalculateNextResetTime(DateTime clockTime) =>
        clockTime.Date.AddHours(CycleLength * MathF.Ceiling((float)clockTime.TimeOfDay.TotalHours / CycleLength));

    public override bool IsAvailable() => GetWatchableCount() > 0;

    public override void UpdateWatchTime(bool isStarted)
    {
        CurrentWatchCount = CountWatches() + (isStarted ? 1 : 0);
        base.UpdateWatchTime(isStarted);
    }

    /// <summary>Counts the adverts shown in the present window, which needn't be the last attempt's, as clocks can be changed.</summary>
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

    /// <summary>Whether a watch belongs to the present window. One exactly between two windows belongs to the earlier one.</summary>
    bool IsSameWindow(DateTime watch, DateTime now) => CalculateNextResetTime(watch) is var end && now < end && now >= end.AddHours(-CycleLength);
}
