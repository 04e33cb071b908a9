using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

namespace Quorin;

/// <summary>Starts the ad network and creates the requests to it. Set its fields before registering the module.</summary>
public class AdMobModule : Module
{
    // The texts by which the network explains why a load has failed.
    public const string INTERNAL_ERROR = "Internal error";
    public const string INVALID_REQUEST = "Invalid request";
    public const string NETWORK_ERROR = "Network Error";
    public const string NO_FILL = "No fill";
    public const string NO_AD_TO_SHOW = "Failed to receive ad with error: Request Error: No ad to show.";

    public string AppIdForAdMob = "";
    public bool EnableTestMode, UseBannerAd, UseInterstitialAd, UseRewardBasedVideoAd;

    [Managed] RewardBasedVideoAd? rewardBasedVideoAd;
    [Managed] InterstitialAd? interstitialAd;

    /// <summary>The ad network. The program sets it before the game starts.</summary>
    public static IAdNetwork? Network { get; set; }

    /// <summary>Whether the network is started. This happens only once in a process.</summary>
    public static bool IsAdMobInitialized { get; set; }

    public AdRequest.Builder Builder { get; } = new();

    /// <summary>The network, or null as long as it is not started. Without it, every load fails.</summary>
    internal static IAdNetwork? StartedNetwork => IsAdMobInitialized ? Network : null;

    public AdRequest BuildRequest() => Builder.Build();

    public override void OnRegistered()
    {
        if (!IsAdMobInitialized && !Initialize()) return;
        if (!UseBannerAd && !UseInterstitialAd && !UseRewardBasedVideoAd)
        {
            LogSystem.Warning("사용하도록 설정된 광고가 없습니다.");
            return;
        }
        if (EnableTestMode) Builder.AddTestDevice(TestDeviceId());
        if (UseBannerAd) throw new NotImplementedException("배너 광고 구현 안됨");
        if (UseInterstitialAd) (interstitialAd = new()).Setup();
        if (UseRewardBasedVideoAd) (rewardBasedVideoAd = new()).Setup();
    }

    bool Initialize()
    {
        if (AppIdForAdMob.Length == 0)
        {
            LogSystem.Warning("AdMobAppId가 설정되지 않았습니다.");
            return false;
        }
        Network?.Initialize(AppIdForAdMob, pausesInBackground: true);
        return IsAdMobInitialized = Network != null;
    }

    [SuppressMessage("Security", "CA5351", Justification = "The network knows devices by this hash; it guards nothing.")]
    static string TestDeviceId() => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(Device.UniqueId)));
}
