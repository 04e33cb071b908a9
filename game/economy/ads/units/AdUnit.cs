namespace Varnok;

/// <summary>The rules of one placement: who is offered its advert, how often, and for what. The stash keeps when it was watched.</summary>
public abstract class AdUnit : ResettableEntity
{
    [Injection] protected readonly TimeModule TimeModule = null!;

    [Managed] AdAdapter adapter = null!;

    /// <summary>Makes every placement forget when it was watched last.</summary>
    public class DevResetWatchTimeCall : MessageBase;

    /// <summary>The names under which the attribution service knows a placement.</summary>
    /// <param name="Event">An event that is sent before the two events that every placement has; null for none.</param>
    /// <param name="CountsCanceled">Whether adverts that were closed early are reported, too.</param>
    protected readonly record struct TrackingNames(string? Event, string Placement, bool CountsCanceled = false);

    public AdAdapter Adapter => adapter;
    public abstract AdKind Kind { get; }

    /// <summary>The reward that <see cref="AdModule"/> pays; null where the placement's own screen gives it.</summary>
    public virtual AdReward? Reward => null;

    /// <summary>The time of the last attempt to watch, even if it failed.</summary>
    public DateTime LastWatchTime
    {
        get => StashStorage.GetDateTime(LastWatchTimeKey, DateTime.MinValue);
        set => StashStorage.SetDateTime(LastWatchTimeKey, value);
    }

    /// <summary>The number of all completed watches.</summary>
    public int CumulativeWatchCount
    {
        get => StashStorage.GetInt($"{Kind}AdWatchCount", defValue: 0);
        set => StashStorage.SetInt($"{Kind}AdWatchCount", value);
    }

    /// <summary>The placement's id at the ad network.</summary>
    protected abstract string UnitId { get; }
    protected abstract TrackingNames Tracking { get; }

    string LastWatchTimeKey => field ??= $"{Kind}AdLastWatchTime";

    /// <summary>Whether the placement is switched on for this player.</summary>
    public virtual bool IsActive() => true;

    /// <summary>Whether a watch is allowed now.</summary>
    public virtual bool IsAvailable() => true;

    /// <summary>Records an attempt to watch.</summary>
    /// <param name="isStarted">Whether the advert was shown.</param>
    public virtual void UpdateWatchTime(bool isStarted) => LastWatchTime = TimeModule.ClockTime;

    /// <summary>Records the end of an advert that was shown.</summary>
    public virtual void WatchFinish(bool isCompleted)
    {
        if (isCompleted) CumulativeWatchCount++;
        if (!isCompleted && !Tracking.CountsCanceled) return;
        if (Tracking.Event != null) HvAdsModule.TrackingEvent(Tracking.Event, isOnceADay: false);
        HvAdsModule.TrackingEvent($"AD_{Tracking.Placement}_T1_IMP", isOnceADay: false);
        HvAdsModule.TrackingEvent($"AD_{Tracking.Placement}_T1_USER", isOnceADay: true);
    }

    protected override bool OnSetup() => (adapter = new RewardedAdAdapter()).Setup(UnitId);
    protected override void OnCleanup() { }

    [Handler] void Handler(DevResetWatchTimeCall call) => LastWatchTime = DateTime.MinValue;
}
