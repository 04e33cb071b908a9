namespace Quorin;

/// <summary>What the framework asks of an ad network. The program hands one to <see cref="AdMobModule.Network"/>.</summary>
public interface IAdNetwork
{
    /// <summary>The one video that the whole process shares.</summary>
    NetworkAd RewardBasedVideo { get; }

    /// <param name="pausesInBackground">The game is to stand still behind an advert, where the system can see to that.</param>
    void Initialize(string appId, bool pausesInBackground);

    /// <summary>An object that serves one advert and is dropped after it.</summary>
    NetworkAd CreateAd();
}

/// <summary>What the network says that watching has earned.</summary>
public sealed record NetworkReward(string Type, double Amount);
