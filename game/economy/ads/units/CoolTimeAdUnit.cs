namespace Varnok;

/// <summary>A placement with a waiting time after each attempt.</summary>
public abstract class CoolTimeAdUnit : AdUnit
{
    /// <summary>The waiting time after an advert that was shown.</summary>
    public abstract TimeSpan SuccessCoolTime { get; }

    /// <summary>The waiting time after an attempt that failed.</summary>
    public abstract TimeSpan FailCoolTime { get; }

    public TimeSpan CurrentCoolTime
    {
        get => StashStorage.GetTimeSpan(CoolTimeKey, TimeSpan.Zero);
        set => StashStorage.SetTimeSpan(CoolTimeKey, value);
    }

    public DateTime NextWatchTime => LastWatchTime + CurrentCoolTime;

    string CoolTimeKey => field ??= $"{Kind}AdCoolTime";

    public override bool IsAvailable() => TimeModule.ClockTime > NextWatchTime;

    public override void UpdateWatchTime(bool isStarted)
    {
        CurrentCoolTime = isStarted ? SuccessCoolTime : FailCoolTime;
        base.UpdateWatchTime(isStarted);
    }
}
