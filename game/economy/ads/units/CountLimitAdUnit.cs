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
    bool IsLastWindowOver => TimeModule.ClockTime >= CalculateNextResetTime(LastWatchTime);

    public int GetWatchableCount() => IsLastWindowOver ? MaxWatchCount : MaxWatchCount - CurrentWatchCount;
    public DateTime GetNextResetTime() => CalculateNextResetTime(TimeModule.ClockTime);

    /// <summary>Returns the end of the window that contains this time. A time exactly between two windows is returned unchanged.</summary>
    public DateTime CalculateNextResetTime(DateTime clockTime) =>
        clockTime.Date.AddHours(CycleLength * MathF.Ceiling((float)clockTime.TimeOfDay.TotalHours / CycleLength));

    public override bool IsAvailable() => GetWatchableCount() > 0;

    public override void UpdateWatchTime(bool isStarted)
    {
        if (IsLastWindowOver) CurrentWatchCount = 0;
        if (isStarted) CurrentWatchCount++;
        base.UpdateWatchTime(isStarted);
    }
}
