namespace Quorin;

/// <summary>
/// Loads and shows the rewarded adverts of one unit, one after another. The network's callbacks may come on any thread, but arrive as
/// messages on the main thread.
/// </summary>
public class RewardedAd : ResettableEntity<string>
{
    /// <summary>The only object that receives the messages about failures and about the end of an advert; null for everybody.</summary>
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

    /// <summary>Sent when the advert has opened or has failed to do so.</summary>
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

    /// <summary>True when the advert can't be used any more. The next load creates a new one.</summary>
    public bool IsExpired { get; private set; }
    public bool IsLoaded => !IsExpired && ad is { IsLoaded: true };
    public string MediationAdapterClassName => ad?.MediationAdapterClassName ?? "";

    /// <summary>Loads an advert, unless one is already loading or loaded.</summary>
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
