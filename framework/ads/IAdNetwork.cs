namespace Quorin;

/// <summary>What an ad network has to offer to the framework. The program sets one as <see cref="AdMobModule.Network"/>.</summary>
public interface IAdNetwork
{
    /// <summary>The rewarded video. There is only one in the whole process.</summary>
    NetworkAd RewardBasedVideo { get; }

    /// <param name="pausesInBackground">Whether the game should pause while an advert is in front, if the system supports that.</param>
    void Initialize(string appId, bool pausesInBackground);

    /// <summary>Creates an object for a single advert. It is not used again after that.</summary>
    NetworkAd CreateAd();
}

/// <summary>The reward for watching an advert, as reported by the network.</summary>
public sealed record NetworkReward(string Type, double Amount);
