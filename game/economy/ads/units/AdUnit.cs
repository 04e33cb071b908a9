namespace Varnok;

/// <summary>The rules of one placement: who is offered its advert, how often, and for what. Its history lies in the stash.</summary>
public abstract class AdUnit : ResettableEntity
{
    [Injection] protected readonly TimeModule TimeModule = null!;

    [Managed] AdAdapter adapter = null!;

    /// <summary>Every unit forgets when it was watched last.</summary>
    public class DevResetWatchTimeCall : MessageBase;

    /// <summary>How the attribution service knows a placement.</summary>
    /// <param name="Event">Sent before the two events of the tier.</param>
    /// <param name="CountsCanceled">Adverts that were closed early are sent, too.</param>
    protected readonly record struct TrackingNames(string? Event, string Placement, bool CountsCanceled = false);

    public AdAdapter Adapter => adapter;
    public abstract AdKind Kind { get; }

    /// <summary>None where the placement's screen gives the reward.</summary>
    public virtual AdReward? Reward => null;

    /// <summary>The last attempt, also one that failed.</summary>
    public DateTime LastWatchTime
    {
        get => StashStorage.GetDateTime(LastWatchTimeKey, DateTime.MinValue);
        set => StashStorage.SetDateTime(LastWatchTimeKey, value);
    }

    /// <summary>All watches that were completed.</summary>
    public int CumulativeWatchCount
    {
        get => StashStorage.GetInt($"{Kind}AdWatchCount", defValue: 0);
        set => StashStorage.SetInt($"{Kind}AdWatchCount", value);
    }

    /// <summary>When its adverts were shown.</summary>
    protected StashTimes Shown => field ??= new(LastWatchTimeKey);

    /// <summary>The placement's id at the ad network.</summary>
    protected abstract string UnitId { get; }
    protected abstract TrackingNames Tracking { get; }

    string LastWatchTimeKey => field ??= $"{Kind}AdLastWatchTime";

    /// <summary>The placement is switched on for this player.</summary>
    public virtual bool IsActive() => true;

    /// <summary>A watch is allowed now.</summary>
    public virtual bool IsAvailable() => true;

    /// <summary>Records an attempt.</summary>
    /// <param name="isStarted">The advert was shown.</param>
    public virtual void UpdateWatchTime(bool isStarted)
    {
        if (isStarted) Shown.Add(TimeModule.ClockTime);
        else LastWatchTime = TimeModule.ClockTime;
        StorageModule.SaveNow<StashStorage>();
    }

    /// <summary>Records the end of an advert that was shown.</summary>
    public virtual void WatchFinish(bool isCompleted)
    {
        if (isCompleted)
        {
            CumulativeWatchCount++;
            StorageModule.SaveNow<StashStorage>();
        }
        if (!isCompleted && !Tracking.CountsCanceled) return;
        if (Tracking.Event != null) HvAdsModule.TrackingEvent(Tracking.Event, isOnceADay: false);
        HvAdsModule.TrackingEvent($"AD_{Tracking.Placement}_T1_IMP", isOnceADay: false);
        HvAdsModule.TrackingEvent($"AD_{Tracking.Placement}_T1_USER", isOnceADay: true);
    }

    protected override bool OnSetup() => (adapter = new RewardedAdAdapter()).Setup(UnitId);
    protected override void OnCleanup() { }

    [Handler]
    void Handler(DevResetWatchTimeCall call)
    {
        Shown.Clear();
        LastWatchTime = DateTime.MinValue;
    }
}
