/*
 * Registers the advert module on top of a scripted network, and a listener module that writes each
 * message down as text. A test requests adverts, raises the network's events by hand, and ends
 * with AssertHeard, which runs one GameSystem.Update and compares the whole log in order. The
 * network and the initialized flag are static members of AdMobModule, so Dispose resets them for
 * the next test.
 */
namespace Quorin.Tests;

/// <summary>Tests which messages the game gets about full-screen adverts and the shared video, whatever the network reports.</summary>
public sealed class AdWrapperTests : RunningFramework
{
    /// <summary>
    /// Its constructor puts it into AdMobModule.Network, and field initializers run before the
    /// constructor's body, so it is in place when the module is registered.
    /// </summary>
    readonly ScriptedNetwork network = new();
    readonly Listener listener = new();

    public AdWrapperTests()
    {
        GameSystem.RegisterModule(new AdMobModule { AppIdForAdMob = "tests", UseInterstitialAd = true, UseRewardBasedVideoAd = true }, null, ModulePriority.Default);
        GameSystem.RegisterModule(listener, null, ModulePriority.Default);
    }

    sealed class Listener : Module
    {
        public readonly List<string> Heard = [];

        [Handler] void Handler(InterstitialAd.LoadFinished msg) => Heard.Add(msg.Success ? "loaded" : msg.Message);
        [Handler] void Handler(InterstitialAd.InterstitialClosed msg) => Heard.Add("closed");
        [Handler] void Handler(RewardBasedVideoAd.LoadFinished msg) => Heard.Add($"{msg.UnitId}: {(msg.Success ? "loaded" : msg.Message)}");
        [Handler] void Handler(RewardBasedVideoAd.VideoFinished msg) => Heard.Add(msg.Rewarded ? "earned " + msg.Reward!.Type : "earned nothing");
        [Handler] void Handler(RewardBasedVideoAd.VideoClosed msg) => Heard.Add("closed");
    }

    public override void Dispose()
    {
        base.Dispose();
        AdMobModule.Network = null;
        AdMobModule.IsAdMobInitialized = false;
    }

    [Fact]
    public void An_interstitial_is_shown_once_and_one_that_was_given_up_is_not_heard_of_again()
    {
        var ad = EntitySystem.Get<InterstitialAd>()!;
        Assert.True(ad.Request("old"));
        var old = network["old"];
        // Requesting another ID gives up the advert still loading, while repeating the same ID
        // succeeds without a further message.
        Assert.True(ad.Request("new") && ad.Request("new"));
        // The abandoned advert finishes late: this must neither make anything showable nor add a
        // second "loaded" to the log.
        old.FinishLoading();
        Assert.False(ad.Show());
        network["new"].FinishLoading();
        Assert.True(ad.Show());
        network["new"].Closed!();
        Assert.False(ad.Show());

        Assert.True(ad.Request("new"));
        network["new"].FailedToLoad!(AdMobModule.NO_FILL);
        Assert.True(ad.Request("new"));
        network["new"].FinishLoading();
        Assert.True(ad.Show());
        AssertHeard("Canceled to load another ad.", "loaded", "closed", AdMobModule.NO_FILL, "loaded");
    }

    [Fact]
    public void The_shared_video_tells_of_each_watch_whether_it_earned_anything()
    {
        var ad = EntitySystem.Get<RewardBasedVideoAd>()!;
        // A second wrapper is refused beside the one that EntitySystem already holds.
        Assert.False(new RewardBasedVideoAd().Setup());
        Assert.True(ad.RequestVideo("old") && ad.RequestVideo("new") && ad.RequestVideo("new"));
        foreach (var isEarned in (bool[])[true, false])
        {
            // In the second round this also shows that the first showing has used up the loaded
            // video.
            Assert.False(ad.ShowVideo());
            network.Video.FinishLoading();
            Assert.True(ad.ShowVideo());
            // The reward comes before the closing. If the video closes without one, VideoFinished
            // is still sent, with Rewarded false.
            if (isEarned) network.Video.EarnedReward!(new("coins", Amount: 1));
            network.Video.Closed!();
            Assert.True(ad.RequestVideo("new"));
        }
        AssertHeard("old: Canceled to load another ad.", "new: loaded", "earned coins", "closed", "new: loaded", "earned nothing", "closed");
    }

    void AssertHeard(params string[] expected)
    {
        GameSystem.Update();
        Assert.Equal(expected, listener.Heard);
    }
}
