using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class RefillTests : RunningPurse
{
    string told = "";

    public RefillTests()
    {
        Heart.Remove_Dev();
        BatteryPack.Remove_Dev();
    }

    [Fact]
    public void Batteries_are_bought_from_under_another_dialog()
    {
        var parent = BasicDialog.Show("under", "ok", DialogOptions.AutoClose);
        Opened<BasicDialog>();
        var flow = Chore.Execute(BatteryPack.Buy(Tell("bought"), Tell("failed"), Tell("canceled")));
        Opened<BuyBatteryPackDialog>();
        Assert.Equal("lifted", PurseValues.Bar());
        game.Click("DialogCanvas/Offers/OkButton");
        Finish(flow);
        Assert.Equal(("bought", 5, 1100, "rest"), (told, BatteryPack.CurrentCount, SyncResources.Coin, PurseValues.Bar()));
        Assert.Same(parent, Opened<BasicDialog>());
    }

    [Fact]
    public void A_shortage_is_over_when_a_life_comes()
    {
        HeartShortageDialog.Show(900, DialogOptions.AutoClose);
        var shortage = Opened<HeartShortageDialog>();
        Assert.Equal("900", RunningGame.TextOf("DialogCanvas/GoldValueText"));
        Heart.Charge(1, 0, allowOverCharge: false);
        game.Until(() => shortage.IsClosed, "waiting for its end");
    }

    [Fact]
    public void A_refusal_is_told_over_the_dialog_that_asked()
    {
        Reports.UseItem([ServerItem.NewCoin(1500)]);
        game.Until(() => Reports.IsJournalEmpty, "waiting for the report");
        // The game shows enough coins, but the server knows that there are fewer.
        GameSystem.FindModule<InventoryModule>()!.Client.Coin = 900;
        BasicDialog.Show("under", "ok", DialogOptions.AutoClose);
        Opened<BasicDialog>();
        var flow = BuyHearts();
        Opened<BuyHeartDialog>().Confirm(DialogConfirmType.Ok);
        var notice = Opened<ClosableDialog>();
        Assert.Equal((I18N.GetText("dialog_buySpecialFail"), ""), (notice.Content, told));
        notice.Confirm(DialogConfirmType.Ok);
        Finish(flow);
        Assert.Equal(("failed", 0, "rest"), (told, Heart.CurrentState.Count, PurseValues.Bar()));
    }

    [Fact]
    public void What_is_paid_is_filled_up_though_the_caller_has_gone()
    {
        var flow = BuyHearts();
        Opened<BuyHeartDialog>().Confirm(DialogConfirmType.Ok);
        game.Until(() => GameSystem.FindModule<InputBlockModule>()!.IsBlocked, "waiting for the purchase");
        flow.Cancel();
        game.Until(() => RunningGame.IsAt(AppStateModule.State.Town) && PurseValues.Bar() == "rest", "waiting for bar and input");
        Assert.Equal(("", 5, 1100), (told, Heart.CurrentState.Count, SyncResources.Coin));
    }

    [Fact]
    public void A_link_that_is_lost_at_any_step_fills_up_or_says_so_and_leaves_nothing_blocked()
    {
        Reports.GainStoryReward("test", [ServerItem.NewCoin(9000)]);
        for (var frames = 0; frames < 5; frames++)
        {
            told = "";
            Heart.Remove_Dev();
            var coins = SyncResources.Coin;
            var flow = BuyHearts();
            Opened<BuyHeartDialog>().Confirm(DialogConfirmType.Ok);
            var hasNotice = LoseLinkAfter(frames, () => !flow.IsExecuting) is ClosableDialog;
            Assert.Equal(hasNotice ? "failed" : "bought", told);
            Assert.Equal(SyncResources.Coin < coins ? (coins - 900, 5) : (coins, 0), (SyncResources.Coin, Heart.CurrentState.Count));
        }
    }

    [Fact]
    public void Lives_whose_payment_nobody_answered_come_with_the_next_login_and_are_not_sold_again()
    {
        var flow = BuyHearts();
        Opened<BuyHeartDialog>();
        game.LoseReply<PurchaseReq>(() => game.Click("DialogCanvas/Offers/OkButton"), coinsAfterwards: 1100);
        Opened<ClosableDialog>().Confirm(DialogConfirmType.Ok);
        Finish(flow);
        Assert.Equal(("failed", 0, 2000), (told, Heart.CurrentState.Count, SyncResources.Coin));

        flow = BuyHearts();
        Opened<BuyHeartDialog>().Confirm(DialogConfirmType.Ok);
        Finish(flow);
        Assert.Equal(("failedbought", 5, 1100), (told, Heart.CurrentState.Count, SyncResources.Coin));
        Heart.Remove_Dev();
        LoseLinkAfter(frames: 0, () => true);
        Assert.Equal(0, Heart.CurrentState.Count);
    }

    [Fact]
    public void No_refill_is_sold_while_lives_are_endless_or_a_battery_is_left()
    {
        Heart.AddInifiniteTime(TimeSpan.FromHours(1));
        BatteryPack.Charge(1, chargeTimeOffset: 0, allowOverCharge: false);
        foreach (var buy in new[] { Heart.Buy(), BatteryPack.Buy() })
        {
            var flow = Chore.Execute(buy);
            var dialog = Opened<RefillDialog>();
            Assert.False(RunningGame.Shows("DialogCanvas/Offers/OkButton"), dialog.TemplateName);
            dialog.Close();
            Finish(flow);
        }
    }

    [Fact]
    public void The_dialog_leaves_with_the_town()
    {
        BuyHearts();
        Opened<BuyHeartDialog>();
        game.GoTo(AppStateModule.State.Title, new AppStateModule.ExitCall());
        game.Frames(120);
        Assert.Equal(("canceled", null, false), (told, DialogModule.FocusedDialog, EntitySystem.IsExist<UICharacterEffect>()));
    }

    [Fact]
    public void Asking_the_neighbours_without_a_linked_account_offers_the_link()
    {
        var flow = BuyHearts();
        Opened<BuyHeartDialog>().Tr.SetChildActiveByName("Neighbors", active: true);
        game.Frames(2);
        game.Click("DialogCanvas/RequestButton");
        var notice = Opened<ClosableDialog>();
        Assert.Equal((I18N.GetText("dialog_facebookConnectNeeded"), "rest"), (notice.Content, PurseValues.Bar()));
        game.Press(KeyCode.Escape);
        Finish(flow);
        Assert.Equal("canceled", told);
    }

    Chore BuyHearts() => Chore.Execute(Heart.Buy(Tell("bought"), Tell("failed"), Tell("canceled")));

    Action Tell(string what) => () => told += what;
}
