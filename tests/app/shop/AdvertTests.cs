/*
 * Plays adverts from start to end without a real advert network. Ads.Show begins a watch, and Run
 * then fires the callbacks of the scripted advert word by word while the game runs frames in
 * between. Tests compare the messages, dialogs, rewards and remaining watches that follow. The
 * network is put in place after StartUp, and a waiter for a message is made before the Show that
 * leads to it.
 */
using Quorin.Tests;
using Services;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests every way in which watching an advert can end, and how often each kind can be watched.</summary>
public sealed class AdvertTests : IDisposable
{
    /// <summary>
    /// Frames in a second of game time.
    /// </summary>
    const int SECOND = 60;

    readonly RunningGame game = new();
    readonly ScriptedNetwork network;

    public AdvertTests()
    {
        game.StartUp();
        network = new();
    }

    static AdModule Ads => GameSystem.FindModule<AdModule>()!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Closing without a reward is judged by time: after 13 seconds it is a cancellation, after 15
    /// it counts as completed. A load may take 11 seconds and still succeed, but an advert that is
    /// loaded and not opened within 6 seconds times out.
    /// </summary>
    [Theory]
    [InlineData("load open earn close", "Completed", null)]
    [InlineData("load open 13 close", "Canceled", "desc_canceledAd")]
    [InlineData("load open 15 close", "CompletedWithCancel", null)]
    [InlineData("other load open earn close", "Completed", null)]
    [InlineData("11 load open earn close", "Completed", null)]
    [InlineData("11 give-up", "LoadCanceled", "desc_canceledAd")]
    [InlineData("no-fill", "LoadFailed", "desc_errorAd2")]
    [InlineData("error", "LoadFailed", "desc_errorAd")]
    [InlineData("load 6", "ShowTimeout", "desc_errorAd")]
    [InlineData("load refuse", "ShowFailed", "desc_errorAd")]
    public void A_watch_ends_once_and_frees_the_input(string script, string result, string? textId)
    {
        var finished = WaitFor.Message<AdModule.WatchFinished>();
        var report = WaitFor.Message<AdAdapter.ResultReport>();
        Assert.True(Ads.Show(AdKind.LevelContinue));
        Run(script, AppKey.LEVEL_CONTINUE_AD_UNIT_ID);
        // Rows with a text are those without success. Their notice is clicked away before the end
        // is waited for.
        if (textId != null)
        {
            game.Until(() => RunningGame.TextOf("DialogCanvas/ContentText") == I18N.GetText(textId), "waiting for " + textId);
            game.Click("DialogCanvas/OkButton");
        }
        game.Until(() => finished.IsTriggered, "waiting for the end");

        Assert.Equal((result, textId == null), (report.Message.Result, finished.Message.Success));
        // Opening uses up one of two watches, even if the advert is then canceled. A failure
        // before that leaves both.
        Assert.Equal(script.Contains("open") ? 1 : 2, Ads.GetWatchableCount(AdKind.LevelContinue));
        Assert.False(Ads.IsWatching || GameSystem.FindModule<InputBlockModule>()!.IsBlocked);
        Assert.Contains($"Kind=LevelContinue\tResult={result}\t", File.ReadAllText(TrackingLog.PathIn(game.Folder)));
    }

    /// <summary>
    /// The looks are taken at the start, after one watch and after two. With two watches allowed,
    /// just the last is grey.
    /// </summary>
    [Fact]
    public void An_adverts_button_is_grey_only_while_none_can_be_watched()
    {
        var button = TemplatePool.Spawn("UI/Stage/AdButton", "UIRoot/DialogCanvas")!;
        var grey = button.GetComponent<UIEffect>()!;
        var updater = AdInfoUpdater.Create(AdKind.LevelContinue, (RectTransform)button.Transform.FindChildByName("AdInfoBubble")!, grey);
        List<bool> looks = [grey.Enabled];
        for (var watch = 0; watch < 2; watch++)
        {
            Assert.True(Ads.Show(AdKind.LevelContinue));
            Run("load open earn close 1", AppKey.LEVEL_CONTINUE_AD_UNIT_ID);
            looks.Add(grey.Enabled);
        }
        updater.Cleanup();
        Assert.Equal([false, false, true], looks);
    }

    /// <summary>
    /// No script runs here, because with the option off the failure arrives without any event from
    /// the network.
    /// </summary>
    [Fact]
    public void A_developer_can_have_every_advert_fail()
    {
        DebugOptions.EditorAdSuccess = false;
        var finished = WaitFor.Message<AdModule.WatchFinished>();
        Assert.True(Ads.Show(AdKind.LevelContinue));
        game.Until(() => RunningGame.TextOf("DialogCanvas/ContentText") == I18N.GetText("desc_errorAd"), "waiting for the notice");
        game.Click("DialogCanvas/OkButton");
        game.Until(() => finished.IsTriggered, "waiting for the end");
        Assert.Equal((false, 2), (finished.Message.Success, Ads.GetWatchableCount(AdKind.LevelContinue)));
    }

    /// <summary>
    /// The failure is planted before Show, and the script runs to a proper close. The watch must
    /// still report its end, without success, or a caller waiting for WatchFinished would hang.
    /// </summary>
    [Fact]
    public void A_watch_that_breaks_down_ends_for_whoever_waits_for_it()
    {
        var finished = WaitFor.Message<AdModule.WatchFinished>();
        PlantedFailure.In("Watch");
        Assert.True(Ads.Show(AdKind.LevelContinue));
        Run("load open earn close", AppKey.LEVEL_CONTINUE_AD_UNIT_ID);
        game.Until(() => finished.IsTriggered, "waiting for the end");
        game.Problems.Expect(PlantedFailure.MESSAGE);
        Assert.False(finished.Message.Success);
    }

    [Fact]
    public void The_mailbox_pays_coins_twice_in_a_window()
    {
        // Stage 24 lies just past the 23 that opens the mailbox. Client and server keep separate
        // inventories, so both are set.
        GameSystem.FindModule<InventoryModule>()!.Client.StageNumber = 24;
        GameSystem.FindModule<InventoryModule>()!.Server.StageNumber = 24;
        Assert.True(Ads.Show(AdKind.MailBox));
        // A second Show during a watch is turned down and logged, and the first goes on
        // undisturbed.
        Assert.False(Ads.Show(AdKind.BonusMove));
        game.Problems.Expect("이미 다른 광고가");
        var paid = 0;
        // After the first video OtherButton asks for the second, and after that OkButton ends the
        // window. TextOf answers "no CountInfo/Text" when there is no such text, which shows that
        // the counter is gone once no video is left.
        foreach (var button in (string[])["OtherButton", "OkButton"])
        {
            Run("load open earn close 1", AppKey.MAIL_BOX_AD_UNIT_ID);
            paid += int.Parse(RunningGame.TextOf("DialogCanvas/CoinNum/Text"));
            Assert.Equal(button == "OtherButton" ? "Videos left: 1/2" : "no CountInfo/Text", RunningGame.TextOf("CountInfo/Text"));
            game.Click("DialogCanvas/" + button);
            game.Until(() => !RunningGame.Shows("DialogCanvas/Content"), "waiting for the reward to go");
            game.Frames(2 * SECOND);
        }
        // The coins are compared after the last request has left the queue, so that the server has
        // had its say on both rewards.
        game.Until(() => SyncStorage.Requests.Count == 0, "waiting for the server");
        Assert.InRange(paid, 120, 380);
        Assert.Equal((2000 + paid, false), (SyncResources.Coin, Ads.IsAvailable(AdKind.MailBox)));

        // It is noon, and the next adverts are allowed at four o'clock.
        Time.Skip(TimeSpan.FromHours(3.9));
        Assert.Equal(0, Ads.GetWatchableCount(AdKind.MailBox));
        Time.Skip(TimeSpan.FromHours(0.1));
        Assert.Equal(2, Ads.GetWatchableCount(AdKind.MailBox));
    }

    /// <summary>
    /// Show is called once, and OtherButton leads on to the next video. The third is closed after
    /// 13 seconds, too early to count, so the record stays at 2.
    /// </summary>
    [Fact]
    public void Each_video_watched_to_the_end_counts_even_if_the_next_is_closed_early()
    {
        Heart.Use(cost: 3);
        Assert.True(Ads.Show(AdKind.BonusHeart));
        for (var watched = 0; watched < 2; watched++)
        {
            Run("load open earn close 1", AppKey.BONUS_HEART_AD_UNIT_ID);
            game.Click("DialogCanvas/OtherButton");
            game.Until(() => !RunningGame.Shows("DialogCanvas/Content"), "waiting for the reward to go");
        }
        Run("load open 13 close", AppKey.BONUS_HEART_AD_UNIT_ID);
        Assert.Equal(2, UserRecord.Get(UserRecordType.WatchAdvertisement).IntArg);
    }

    [Fact]
    public void A_placement_opens_once_its_stage_is_cleared()
    {
        (AdKind Kind, int Stage)[] placements =
        [
            (AdKind.DailyReward, 8), (AdKind.BonusTicket, 18), (AdKind.MailBox, 23), (AdKind.DoubleBonusReward, 24), (AdKind.LevelContinue, 25), (AdKind.BonusMove, 29),
        ];
        foreach (var (kind, stage) in placements)
        {
            // StageNumber is the stage the player has reached, not the last one cleared. Daily
            // rewards are still closed at 8 and open at 9.
            GameSystem.FindModule<InventoryModule>()!.Client.StageNumber = stage;
            Assert.False(Ads.IsActive(kind), $"{kind} before stage {stage} is cleared");
            GameSystem.FindModule<InventoryModule>()!.Client.StageNumber = stage + 1;
            Assert.True(Ads.IsActive(kind), $"{kind} after stage {stage}");
        }
    }

    /// <summary>
    /// A shown advert still rests after 23.9 hours and is back after 24.1, whereas a failed one is
    /// available within minutes. ResetWatchTime must lift the rest in either case.
    /// </summary>
    [Theory]
    [InlineData(true, 23.9, false), InlineData(true, 24.1, true), InlineData(false, 0.1, true)]
    public void A_costume_rests_for_a_day_unless_its_advert_failed(bool wasShown, double hours, bool isAvailable)
    {
        EntitySystem.Get<BonusCostumeAdUnit>()!.UpdateWatchTime(wasShown);
        Time.Skip(TimeSpan.FromHours(hours));
        Assert.Equal(isAvailable, Ads.IsAvailable(AdKind.BonusCostume));
        Ads.ResetWatchTime();
        Assert.True(Ads.IsAvailable(AdKind.BonusCostume));
    }

    /// <summary>
    /// Using three of each starts the recharging, and five minutes are then 300 seconds of waiting.
    /// The reward must add one without restarting that wait, and the 30 seconds on top leave room
    /// for the time the adverts take.
    /// </summary>
    [Fact]
    public void A_heart_or_battery_from_an_advert_leaves_the_wait_for_the_next_one_as_it_is()
    {
        Heart.Use(cost: 3);
        BatteryPack.Use(cost: 3);
        Time.Skip(TimeSpan.FromMinutes(5));
        game.Frames(SECOND);
        var (hearts, batteries) = (Heart.CurrentState.Count, BatteryPack.CurrentCount);
        foreach (var (kind, unitId) in ((AdKind, string)[])[(AdKind.BonusHeart, AppKey.BONUS_HEART_AD_UNIT_ID), (AdKind.BonusBatteryPack, AppKey.BONUS_BATTERY_PACK_AD_UNIT_ID)])
        {
            Assert.True(Ads.Show(kind));
            Run("load open earn close 1", unitId);
            game.Click("DialogCanvas/OkButton");
            // The next Show would be refused while this watch is still going on.
            game.Until(() => !Ads.IsWatching, "waiting for the reward to go");
        }
        Assert.Equal((hearts + 1, batteries + 1), (Heart.CurrentState.Count, BatteryPack.CurrentCount));
        Assert.InRange(Heart.GetChargeElapsedTime(), 300, 330);
        Assert.InRange(BatteryPack.GetChargeElapsedTime(), 300, 330);
    }

    /// <summary>Sends an advert through the events of a script. A number waits for that many seconds.</summary>
    void Run(string script, string unitId)
    {
        foreach (var word in script.Split(' '))
        {
            // Two frames let the game react to the previous word. The advert is then looked up
            // again, because a watch may have brought a new one under the same unit id.
            game.Frames(2);
            var ad = network[unitId];
            switch (word)
            {
                // The callbacks are called directly, so a script has to keep to an order in which
                // the game has already attached them. Otherwise the call fails on null.
                case "load": ad.FinishLoading(); break;
                case "no-fill": ad.FailedToLoad!(AdMobModule.NO_FILL); break;
                case "error": ad.FailedToLoad!(AdMobModule.NETWORK_ERROR); break;
                case "give-up": game.Click("InputBlockCanvas/Button"); break;
                case "open": ad.Opening!(); break;
                case "refuse": ad.FailedToShow!("Busy"); break;
                case "earn": ad.EarnedReward!(new("watch", 1)); break;
                case "close": ad.Closed!(); break;
                // Another kind of advert fails to load while the watch is waiting. That failure
                // must not end the watch.
                case "other":
                    Ads.Load(AdKind.BonusTicket);
                    network[AppKey.BONUS_TICKET_AD_UNIT_ID].FailedToLoad!(AdMobModule.NO_FILL);
                    break;
                default: game.Frames(int.Parse(word) * SECOND); break;
            }
        }
        game.Frames(3);
        // A network error is logged as a problem and has to be claimed, while "no-fill" claims
        // nothing.
        if (script == "error") game.Problems.Expect(AdMobModule.NETWORK_ERROR);
    }
}
