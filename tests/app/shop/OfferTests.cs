/*
 * Checks when special offers, limited offers and piggy banks appear, how long they last and when
 * they end. Tests set the player's stage and coins in Purse, move the clock through
 * BasicStorage.TimeAdjustForDev and then ask the modules to update. Row and Sync replace the
 * offers with chosen ones, and Send asks for a dialog whose outcome is read from the request.
 * State carries over from visit to visit, so the order of the tables matters.
 */
using System.Collections;
using Services;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests which offer and which piggy bank a player gets, and what happens if the server grants a payment late.</summary>
public sealed class OfferTests : IDisposable
{
    readonly RunningGame game = new(withOffers: true);

    public OfferTests() => game.StartUp();

    static SpecialOfferModule Offers => GameSystem.FindModule<SpecialOfferModule>()!;
    static Inventory Purse => GameSystem.FindModule<InventoryModule>()!.Client;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Hours count from the visit before. An offer needs stage 24 and fewer than 100,000 coins.
    /// After so0035 nothing is offered 47 hours later, but two more hours make 49 and bring so0040.
    /// The last offer, so0025, may come again.
    /// </summary>
    [Fact]
    public void Special_offers_come_in_their_order_and_two_days_apart()
    {
        (int Stage, int Coins, int HoursLater, string Offer)[] visits =
        [
            (23, 0, 0, ""), (24, 100_000, 0, ""), (24, 99_999, 0, "so0035"), (24, 0, 47, ""), (60, 0, 2, "so0040"),
            (61, 0, 49, "so0036"), (89, 0, 49, "so0041"), (90, 0, 49, "so0025"), (90, 0, 49, "so0025"),
        ];
        // ToList runs the visits exactly once and in order, which matters because each one changes
        // the purse, the clock and the offers.
        Assert.Equal(visits.Select(visit => visit.Offer), visits.Select(visit =>
        {
            Purse.StageNumber = visit.Stage;
            Purse.Coin = visit.Coins;
            Later(visit.HoursLater);
            return Offers.UpdateSpecialOffer() ? Offers.GetCurrentSpecialOfferId() : "";
        }).ToList());
    }

    [Fact]
    public void The_smallest_priority_in_its_dates_wins_and_an_ended_offer_never_returns()
    {
        var now = OfferClock.UtcNow;
        // "over" has the smallest priority but ends now, so it must be passed over. "first" and
        // "tied" share a priority, and the earlier row wins.
        Sync(Row("later", "priority=2"), Row("over", "priority=-1", end: now), Row("first", "priority=1"), Row("tied", "priority=1"));
        Purse.StageNumber = 14;
        Assert.False(Offers.UpdateLimitedOffer());
        Purse.StageNumber = 15;
        List<string?> met = [];
        // Expiring the current offer makes room for the next. The loop ends only because an ended
        // offer does not return.
        for (; Offers.UpdateLimitedOffer(); new SpecialOfferModule.LimitedOfferExpired().Dispatch()) met.Add(Offers.GetCurrentLimitedOfferId());
        Assert.Equal(["first", "tied", "later"], met);
    }

    [Fact]
    public void An_offer_pops_up_when_it_begins_and_then_after_22_hours()
    {
        GoToTown();
        // The stage is raised after the arrival, so that the offer begins with the first request
        // below.
        Purse.StageNumber = 24;
        // 21 hours after the first popup is too early. Two more make 23, which is past the 22.
        foreach (var (hours, popsUp) in ((int, bool)[])[(0, true), (21, false), (2, true)])
        {
            Later(hours);
            var request = new SpecialOfferModule.OpenSpecialOfferReq();
            var asking = Send(request);
            if (popsUp) game.Click("SpecialOfferDialog(Clone)/CloseButton");
            game.Until(() => asking.IsDone, "waiting for the reply");
            Assert.Equal(popsUp, request.Success);
        }
    }

    [Fact]
    public void While_the_store_is_switched_off_nothing_pops_up_and_there_is_no_button()
    {
        Purse.StageNumber = 24;
        SyncReportModule.StoreEnable = false;
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        game.Until(() => RunningGame.Shows("TownMenuCanvas/PlayStage"), "waiting for the town's menu");
        // Two seconds give a popup or button the time to appear, so that its absence means
        // something. The offer itself still counts as on sale.
        game.Frames(120);
        Assert.Equal((true, false), (Offers.IsSpecialOfferOnSale, RunningGame.Shows("TownMenuCanvas/OfferGroup")));
    }

    [Fact]
    public void What_is_restored_is_no_longer_on_sale()
    {
        Purse.StageNumber = 24;
        Offers.UpdateSpecialOffer();
        Offers.UpdateLimitedOffer();
        Offers.AddSoldLimitedOfferPid(LimitedOfferDialog.FREE);
        BasicStorage.PiggyBankProductId = PiggyBankModule.TYPE_A_PID;
        PiggyBankModule.CurrentCoin = 1800;

        // Neither product completes anything: the limited offer outlasts spooky_1 and goes only
        // when spooky_2 follows, with FREE already noted as sold.
        Restore("coins_1", "spooky_1");
        Assert.Equal(("so0035", "so0100", 1800), State());
        Restore("welcome", "spooky_2", "0041_piggybank");
        Assert.Equal(("", "", 0), State());
        Assert.Equal(("", true), (BasicStorage.PiggyBankProductId, BasicStorage.IsPiggyBankASoldOut));

        static (string?, string?, int) State() => (Offers.GetCurrentSpecialOfferId(), Offers.GetCurrentLimitedOfferId(), PiggyBankModule.CurrentCoin);
        static void Restore(params string[] names) => new BillingModule.RestoreFinished { ProductIds = [.. names.Select(ProductRow.ProductIdOf)] }.Dispatch();
    }

    [Fact]
    public void Bad_rows_are_logged_and_an_offer_of_one_product_still_sells()
    {
        Purse.StageNumber = 24;
        // This offer is current before the rows are replaced. Its row is then missing, so the
        // current id must become empty.
        Offers.UpdateSpecialOffer();
        // A colon separates the costumes to draw from. The first lacks its last part and is
        // dropped, which leaves one.
        var lone = Row("lone", "priority=1,type=Halloween,randomCostumes=Jacket/ziriz:Jacket/ziriz/439");
        Sync(Row("stranger", "", product: "withdrawn"), lone, Row("lone", ""));
        // The comma after Jacket/ziriz keeps the complaint apart from one about the complete
        // Jacket/ziriz/439.
        foreach (var complaint in (string[])["withdrawn", "Jacket/ziriz,", "no id of its own"]) game.Problems.Expect(complaint);
        Assert.Equal("", Offers.GetCurrentSpecialOfferId());
        Assert.Single(Offers.FindSpecialOfferArgsById("lone")!.RandomCostumes![0]);

        Send(new SpecialOfferModule.OpenLimitedOfferReq());
        game.Until(() => Dialog.CurrentDialog is LimitedOfferDialog { IsOpened: true }, "waiting for the offer");
        Assert.Equal((false, false), (RunningGame.Shows("DialogCanvas/OkButton1"), RunningGame.Shows("DialogCanvas/OkButton2")));
        game.Click("DialogCanvas/OkButton0");
        game.Click("StoreCanvas/ConfirmButton");
        game.Click("PurchaseResultDialog(Clone)/OkButton");
        Assert.Equal((6000, ""), (SyncResources.Coin, Offers.GetCurrentLimitedOfferId()));
    }

    /// <summary>
    /// The first bank shows 11 hours. After 12 it is extended and shows 6 days, and 145 hours, one
    /// more than 6 days, end it. The next comes 49 hours later, not yet after 47. Three visits have
    /// a bank and bring 4 × 100 coins each, which makes the 1200.
    /// </summary>
    [Fact]
    public void A_first_bank_that_is_not_bought_is_extended_once_and_leaves_its_coins_to_the_next()
    {
        var bank = RegisterBank();
        (int Stage, int HoursLater, string Left)[] visits = [(15, 0, ""), (16, 0, "11:00:00"), (16, 12, "6 days"), (16, 145, ""), (16, 47, ""), (16, 2, "11:00:00")];
        foreach (var (stage, hours, left) in visits)
        {
            Purse.StageNumber = stage;
            Later(hours);
            bank.UpdatePiggyBank();
            bank.AddCoin(100);
            Assert.Equal(left, bank.GetRemainTimeText());
        }
        Assert.Equal(1200, PiggyBankModule.CurrentCoin);
    }

    /// <summary>
    /// A deposit of 50 becomes 200 at four times and 500 at ten times. At 2450 only 50 still fit
    /// below 2500, and a bank that already holds 3000 is not cut down to that limit.
    /// </summary>
    [Fact]
    public void A_deposit_is_a_multiple_that_fits_and_never_takes_anything_out()
    {
        var bank = RegisterBank();
        (string Pid, int Held, int Added)[] deposits =
        [
            (PiggyBankModule.TYPE_A_PID, 0, 200), (PiggyBankModule.TYPE_B_PID, 0, 500), (PiggyBankModule.TYPE_A_PID, 2450, 50),
            (PiggyBankModule.TYPE_A_PID, 3000, 0), ("withdrawn", 0, 0),
        ];
        foreach (var (pid, held, added) in deposits)
        {
            BasicStorage.PiggyBankProductId = pid;
            PiggyBankModule.CurrentCoin = held;
            bank.AddCoin(50);
            Assert.Equal(held + added, PiggyBankModule.CurrentCoin);
        }
        // The last deposit has left a product id without a row in the storage, and this request
        // depends on it.
        var request = new PiggyBankModule.OpenDialogReq { FromButton = true };
        var asking = Send(request);
        game.Until(() => asking.IsDone, "waiting for the reply about a bank without a row");
        Assert.False(request.Success);
    }

    [Fact]
    public void A_bank_pops_up_once_a_day_when_it_can_first_be_bought_and_while_it_is_full_every_half_hour()
    {
        GoToTown();
        var bank = GameSystem.FindModule<PiggyBankModule>()!;
        // The first visit pops up, 370 coins do not yet suffice, and 20 more make the bank ready
        // to buy. Once it is full, 0.4 hours are too short and 0.6 are enough. The first popup of
        // the full bank shows Progress, the next SavedMoney.
        Purse.StageNumber = 16;
        (double HoursLater, int Paid, string Shown)[] visits =
        [
            (0, 0, "Progress"), (1, 370, ""), (0, 20, "Progress"), (0.4, 400, ""), (0.2, 0, "Progress"), (0.4, 0, ""), (0.2, 0, "SavedMoney"),
        ];
        foreach (var (hours, paid, shown) in visits)
        {
            // Set directly, because Later takes whole hours only.
            BasicStorage.TimeAdjustForDev += TimeSpan.FromHours(hours);
            // A won stage pays some coins at once, and the others after the celebration.
            bank.AddCoin(paid / 2);
            bank.AddCoin(paid, isMore: true);
            var asking = Send(new PiggyBankModule.OpenDialogReq { Update = true });
            // Without a popup the reply comes at once, with one the dialog opens first. Waiting
            // for the reply alone would hang on an open dialog that nobody closes.
            game.Until(() => asking.IsDone || Dialog.CurrentDialog is BuyPiggyBankDialog { IsOpened: true }, "waiting for the bank");
            Assert.Equal(shown, ((string[])["Progress", "SavedMoney"]).FirstOrDefault(part => RunningGame.Shows("BuyPiggyBankDialog(Clone)/" + part), ""));
            if (shown.Length > 0) game.Click("BuyPiggyBankDialog(Clone)/CloseButton");
            game.Until(() => asking.IsDone, "waiting for the reply");
        }
    }

    /// <summary>
    /// The curve must never fall, must run from 0 to 1 and must meet the mark at its own height.
    /// Marks at 0 and 1 leave one side without any width, where a division by that width would go
    /// wrong.
    /// </summary>
    [Fact]
    public void The_gauge_rises_through_its_mark_wherever_that_lies()
    {
        foreach (var pivot in (float[])[0, 0.6f, 1])
        {
            var places = Enumerable.Range(0, 11).Select(tenth => PiggyBankModule.PiggyBarEase(tenth / 10f, pivot)).ToList();
            Assert.Equal(places.Order(), places);
            Assert.Equal((0, 1), (places[0], places[^1]));
            Assert.Equal(pivot, PiggyBankModule.PiggyBarEase(pivot, pivot), tolerance: 0.001);
        }
    }

    void GoToTown()
    {
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        game.Until(TownPopupSequenceModule.IsSequenceEnd, "waiting for the end of the arrival");
    }

    /// <summary>
    /// Adds to earlier shifts, so calls in one test accumulate.
    /// </summary>
    static void Later(int hours) => BasicStorage.TimeAdjustForDev += TimeSpan.FromHours(hours);

    /// <summary>
    /// For tests that stay at the title. The one that goes to town takes the module it finds there.
    /// </summary>
    static PiggyBankModule RegisterBank()
    {
        var bank = new PiggyBankModule();
        GameSystem.RegisterModule(bank, groupId: null, ModulePriority.Default);
        return bank;
    }

    /// <summary>
    /// By default the offer runs for a day from now and sells one known product. Only the first
    /// product id is filled in.
    /// </summary>
    static SpecialOfferRow Row(string id, string args, DateTime? end = null, string product = "double") =>
        new() { Id = id, ArgsForClient = args, End = end ?? OfferClock.UtcNow.AddDays(1), ProductId1 = ProductRow.ProductIdOf(product) };

    /// <summary>
    /// Replaces the offers and sends the present pay items along, so that the products the rows
    /// refer to stay known.
    /// </summary>
    static void Sync(params SpecialOfferRow[] rows) =>
        new SyncReportModule.ShopItemListUpdated { PayItems = SyncResources.PayItems, SpecialOffers = [.. rows] }.Dispatch();

    static Chore Send(RequestBase request)
    {
        return Chore.Execute(Ask);

        IEnumerator Ask()
        {
            yield return WaitFor.Reply(request);
        }
    }
}
