/*
 * Checks which rewards the town's events pay and that none is paid twice, also when a dialog is
 * cut short, the event ends or the link is lost. A test announces rows of events, has the player
 * arrive, brings an event module into the state in question and then compares dialogs, stock and
 * the EventRewardedReq reports. Announcing no rows ends the event that is running. Costumes
 * already owned count as progress, so some tests fill the wardrobe before the event looks at it.
 */
using Varnok.Common;
using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class EventRewardTests : RunningEvents
{
    const string SPECIAL = SpecialCostumeEventModule.EVENT_TYPE;

    static SpecialCostumeEventModule Special => Module<SpecialCostumeEventModule>();

    static bool Owns(string key) => CostumeStorage.CollectCostumes.Contains(CostumeItem.FromUniqueKey(key));

    [Fact]
    public void A_special_costume_that_was_won_too_late_for_its_notice_is_paid_and_presented()
    {
        Announce(Row("specialCostume1", SPECIAL, args: "period=1,stageClear=0"));
        Assert.Equal(("SpecialCostumeEventDialog", 30), (Arrive(), Special.StageClearMaxCount));
        Special.StageClearCount = 30;
        // The event lasts one day and 25 hours pass, so the win is found only after the end.
        Time.Skip(TimeSpan.FromHours(25));
        Assert.Equal("CostumeDialog BasicDialog", Arrive());
        Assert.Equal((true, ""), (Owns("Jacket/ziriz/rainyDay_jacket"), Special.EventId));
    }

    [Fact]
    public void Untouched_special_costumes_come_first_then_begun_ones_then_missed_ones()
    {
        // One piece makes the first costume a begun one, and the next line completes the second.
        // The third stays untouched.
        Module<WardrobeModule>().Collect(CostumeItem.FromUniqueKey("Cosmetic/ziriz/rainyDay"), checkSeen: true);
        Module<WardrobeModule>().Collect(EventRewardDB.Get("specialCostume2", SPECIAL, kind: 1).CostumeItems, checkSeen: true);
        Announce([.. Enumerable.Range(1, 3).Select(number => Row($"specialCostume{number}", SPECIAL, number - 9, 999, "period=1"))]);
        // Each step lets the running event expire and notes the last digit of the one that
        // follows. The untouched 3 comes first, then the begun 1. Both are missed by then and
        // return in the same order, while the complete 2 never comes. The steps run only when
        // Concat reads them.
        var taken = Enumerable.Range(0, 4).Select(_ =>
        {
            Time.Skip(TimeSpan.FromHours(25));
            Special.UpdateEvent(finishOnly: false);
            return Special.EventId[^1];
        });
        Assert.Equal("3131", string.Concat(taken));
    }

    [Fact]
    public void The_tailor_class_begins_again_after_twelve_wins_and_presents_each_costume_once()
    {
        Announce(Row("class", TailorClassEventModule.EVENT_TYPE));
        var tailor = Module<TailorClassEventModule>();
        tailor.UpdateEvent(finishOnly: false);
        List<string> paid = [];
        for (var win = 1; win <= 18; win++)
        {
            new StageDirectorModule.StageEntered().Dispatch();
            tailor.AddWinCount();
            // A round has rewards at wins 2, 6 and 12, so wins 14 and 18 are the second and sixth
            // of the next round. Their costumes are owned by then and the reward holds none, but
            // it is still reported, and the numbers run on to class_5.
            if (tailor.IsRewarded()) paid.Add($"{win}:{tailor.LastRewardItem.CostumeItems.Count}");
        }
        Assert.Equal(["2:1", "6:1", "12:1", "14:0", "18:0"], paid);
        Assert.Equal(["class_1", "class_2", "class_3", "class_4", "class_5"],
            SyncStorage.Requests.OfType<EventRewardedReq>().Select(report => report.RewardId));
    }

    [Fact]
    public void A_reward_without_a_row_is_neither_given_nor_journaled()
    {
        // The lookup has no event to go by. Grant must turn its result into a reward with nothing
        // in it, and must not write to the journal.
        var reward = EventRewards.Grant("nothing", EventRewardDB.Get(eventId: null, eventType: null, kind: 1));
        Assert.Equal((0, 0, true), (reward.ServerItems.Count, reward.CostumeItems.Count, Reports.IsJournalEmpty));
    }

    [Fact]
    public void A_complete_design_stops_the_exchange_until_it_is_paid_and_the_next_event_begins_empty()
    {
        Announce(Row("days", CostumeDesignEventModule.EVENT_TYPE));
        Arrive();
        var days = Module<CostumeDesignEventModule>();
        // These are more pieces than one design needs, so the complete design ends the loop and
        // not an empty stock. What is left pays for the exchange after the reward.
        days.SetRemainUsedBombCount(15 * 8);
        var sketches = 0;
        while (days.ExchangeDesign() > 0) sketches++;
        Assert.InRange(sketches, 4, 7);
        var slot = days.CompleteSlot;
        // The tuple is evaluated from left to right. The first call asks for the next of the three
        // slots, with 3 going round to 1, which is not complete and pays nothing. The complete
        // slot then pays once and refuses the second time.
        Assert.Equal((false, true, false), (days.GainReward(slot % 3 + 1), days.GainReward(slot), days.GainReward(slot)));
        Assert.Equal("days_1", Assert.Single(SyncStorage.Requests.OfType<EventRewardedReq>()).RewardId);
        Assert.True(days.ExchangeDesign() > 0);

        Announce();
        Assert.Equal("CloseableDialog", Arrive());
        // Saved steps that stayed behind would turn up in the next event of this type, which reads
        // the same keys.
        Assert.DoesNotContain(StashStorage.IntKeys.Keys, key => key.StartsWith("CostumeDesign", StringComparison.Ordinal));
    }

    [Fact]
    public void Pieces_that_are_left_when_the_event_ends_are_lost()
    {
        Announce(Row("days", CostumeDesignEventModule.EVENT_TYPE));
        Arrive();
        Module<CostumeDesignEventModule>().SetRemainUsedBombCount(10 * CostumeDesignEventModule.COSTUME_DESIGN_COST);
        List<string?> paid = [];
        // Records the rewards that the end of the event reports. There must be none, though the
        // pieces would pay for ten exchanges.
        GameSystem.Dispatcher.RegisterHandler<EventRewardedReq>(report => paid.Add(report.RewardId), kind: DispatchKind.Request);
        Announce();
        Assert.Equal("CloseableDialog", Arrive());
        Assert.Empty(paid);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_design_that_was_left_complete_is_paid_once_at_the_next_look_or_when_the_event_ends(bool isLookedAt)
    {
        Announce(Row("days", CostumeDesignEventModule.EVENT_TYPE));
        Arrive();
        // Reward number 5, which the second slot can get, is a cube.
        StashStorage.SetInt("CostumeDesignEventSlot2Step", CostumeDesignEventModule.COMPLETE_STEP);
        StashStorage.SetInt("CostumeDesignEventSlot2Reward", 5);
        // The state above went straight into the stash, so the module learns of it only by
        // restoring.
        Module<CostumeDesignEventModule>().RestoreEvent();
        // Counted before the dialog is opened, so that one cube more at the end rules out a second
        // payment in either case.
        var cubes = SyncResources.GetCount(ServerItemType.BoosterCube);
        if (isLookedAt)
        {
            game.Click("TownMenuCanvas/MakingCostumeDesign");
            game.Until(() => RunningGame.Shows("MakingCostumeDesignInfoDialog/CloseButton"), "waiting for the design's reward");
            game.Press(KeyCode.Escape);
            AssertTownIsFree();
        }
        Announce();
        Assert.Equal(("CloseableDialog", cubes + 1), (Arrive(), SyncResources.GetCount(ServerItemType.BoosterCube)));
    }

    [Fact]
    public void An_exchange_or_a_gauge_that_is_cut_short_leaves_the_town_free()
    {
        Announce(Row("days", CostumeDesignEventModule.EVENT_TYPE), Row("specialCostume1", SPECIAL, args: "stageClear=5"));
        Arrive();
        var days = Module<CostumeDesignEventModule>();
        days.SetRemainUsedBombCount(15 * 9);
        game.Click("TownMenuCanvas/MakingCostumeDesign");
        game.Until(() => days.CompleteSlot > 0, "waiting for a design");
        // The module has the design complete before the dialog is done showing it, so closing the
        // dialog now cuts the exchange short.
        game.Frames(80);
        Dialog.CurrentDialog!.Close();
        AssertTownIsFree();
        Assert.True(days.CanAffordDesign);

        Special.StageClearCount = 5;
        game.Click("TownMenuCanvas/SpecialCostumeEvent");
        game.Until(() => Dialog.CurrentDialog is { IsInteractable: true }, "waiting for the gauge");
        // Escape cuts the gauge short, but the reward must still come, with its two dialogs one
        // after the other.
        game.Press(KeyCode.Escape);
        Opened<CostumeRewardDialog>().Close();
        Opened<BasicDialog>().Close();
        AssertTownIsFree();
    }

    [Fact]
    public void A_box_of_the_season_shop_is_paid_once_however_its_costumes_came()
    {
        Announce(Row("shop", LimitedCostumeMenu.EVENT_TYPE));
        Arrive();
        // These nine bundles were not bought in the shop, yet they count for its boxes: two are
        // due at the first visit.
        Module<WardrobeModule>().Collect([.. SeasonCatalogue.EVENT_ITEMS.Values.Take(9).SelectMany(bundle => bundle.Items)], checkSeen: true);
        game.Click("TownMenuCanvas/LimitedCostume");
        for (var box = 0; box < 2; box++) Opened<PurchaseResultDialog>().Close();
        Opened<HalloweenEventDialogV2>().Close();
        AssertTownIsFree();
        game.Click("TownMenuCanvas/LimitedCostume");
        Opened<HalloweenEventDialogV2>();
        // Gives a box that was wrongly paid again the time to open its dialog over the shop.
        game.Frames(120);
        Assert.IsType<HalloweenEventDialogV2>(DialogModule.FocusedDialog);
        Assert.Equal(50, HalloweenEventDialogV2.Halloween2019Progress);
    }

    [Fact]
    public void A_season_costume_is_owned_exactly_when_it_was_paid_wherever_the_link_is_lost()
    {
        AccountLine.SetBalance(ServerItemType.SeasonCoin, 1000);
        // The balance has to be with the server before the first link is cut.
        game.Until(() => Reports.IsJournalEmpty, "waiting for the report");
        // Index counts from 0, so the link is cut after 0, 1, 2, 3 and 4 frames, each time in the
        // purchase of another bundle.
        foreach (var (frames, bundle) in SeasonCatalogue.EVENT_ITEMS.Values.Take(5).Index())
        {
            var before = SyncResources.SeasonCoin;
            var purchase = Chore.Execute(Module<LimitedCostumeModule>().TryBuyItemWithSeasonCoin(bundle, funcOnSuccess: null));
            LoseLinkAfter(frames, () => !purchase.IsExecuting);
            // The player has logged in again by now. Either the costume is owned and its price is
            // gone, or neither has happened.
            Assert.Equal(SeasonCatalogue.IsCollected(bundle.Items) ? before - bundle.Price : before, SyncResources.SeasonCoin);
        }
    }
}
