namespace Quorin;

/// <summary>
/// The rewarded adverts of one ad unit, one after the other. What the network calls back, on whichever thread, arrives as a message
/// on the main thread.
/// </summary>
public class RewardedAd : ResettableEntity<string>
{
    /// <summary>Gets the messages of failure and of the end alone; none: whoever listens.</summary>
    public object? Receiver;

    [Injection] readonly AdMobModule adMobModule = null!;

    NetworkAd? ad;
    NetworkReward? reward;

    public abstract class RewardedAdMessageBase : MessageBase
    {
        public required RewardedAd RewardedAd;
    }

    public class Loaded : RewardedAdMessageBase
    {
        public bool Success;
        public string Message = "";
    }

    /// <summary>The advert has opened, or could not.</summary>
    public class Showed : RewardedAdMessageBase
    {
        public bool Success;
        public string Message = "";
    }

    public class Closed : RewardedAdMessageBase
    {
        public NetworkReward? Reward;
        public bool IsEarnedReward;
    }

    public string UnitId { get; private set; } = "";

    /// <summary>The network's object is used up; the next load makes a new one.</summary>
    public bool IsExpired { get; private set; }
    public bool IsLoaded => !IsExpired && ad is { IsLoaded: true };
    public string MediationAdapterClassName => ad?.MediationAdapterClassName ?? "";

    /// <summary>An advert that is loading or loaded is left alone.</summary>
    public void LoadAd()
    {
        if (IsExpired) Release();
        if (ad != null) return;
        if (AdMobModule.StartedNetwork is not { } network)
        {
            Expire(new Loaded { RewardedAd = this, Message = AdMobModule.INVALID_REQUEST });
            return;
        }
        ad = network.CreateAd();
        ad.Loaded = () => new Loaded { RewardedAd = this, Success = true }.EnqueueDispatch();
        ad.FailedToLoad = message => Expire(new Loaded { RewardedAd = this, Message = message });
        ad.Opening = () => new Showed { RewardedAd = this, Success = true }.EnqueueDispatch();
        ad.FailedToShow = message => Expire(new Showed { RewardedAd = this, Message = message });
        ad.EarnedReward = earned => reward = earned;
        ad.Closed = () => Expire(new Closed { RewardedAd = this, Reward = reward, IsEarnedReward = reward != null });
        ad.Load(UnitId, adMobModule.BuildRequest());
    }

    public void Show()
    {
        if (IsLoaded) ad!.Show();
        else Send(new Showed { RewardedAd = this, Message = "RewardedAd not loaded." });
    }

    protected override bool OnSetup(string unitId)
    {
        UnitId = unitId;
        return true;
    }

    protected override void OnCleanup()
    {
        Release();
        UnitId = "";
    }

    void Expire(MessageBase reason)
    {
        IsExpired = true;
        Send(reason);
    }

    void Send(MessageBase message)
    {
        if (Receiver == null) message.EnqueueDispatch(UnitId);
        else message.EnqueueDispatchTo(Receiver, UnitId);
    }

    void Release()
    {
        ad?.Unsubscribe();
        ad = null;
        reward = null;
        IsExpired = false;
    }
}
