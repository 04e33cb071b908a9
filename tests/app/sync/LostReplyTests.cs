/*
 * Lets the server grant mails, purchases and payments while the running game misses the answer,
 * then checks that a later login or restore brings the goods once. Lose sends requests through
 * Answer and turns their replies into failures before the game reads them; the payment tests make
 * the game miss the reply in other ways. LogInAgain or a BillingModule.RestoreReq then gives the
 * game its chance to catch up. Expected balances start from the 2000 coins of a new game.
 */
using Services;
using Varnok.Common;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests that the player gets what the server has granted without a balance, even if its reply was lost.</summary>
public sealed class LostReplyTests : IDisposable
{
    const string CAP = "Cosmetic/ziriz/postCap", JACKET = "Jacket/ziriz/379";

    /// <summary>The pieces of which each beach offer brings one. Only the server's reply says which.</summary>
    static readonly string[] beachPieces =
        ["Jacket/ziriz/f_jacket_10", "Pants/ziriz/f_pants_10", "Cosmetic/ziriz/sunhat", "Jacket/vudivu/m_jacket_10", "Pants/vudivu/m_pants_10"];

    /// <summary>
    /// xUnit creates the class anew for each test case, so each has its own game and balances.
    /// </summary>
    readonly RunningGame game = new();

    public LostReplyTests() => game.StartUp();

    static ServerModule Server => GameSystem.FindModule<ServerModule>()!;
    static SyncReportModule Reports => GameSystem.FindModule<SyncReportModule>()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void It_comes_with_the_next_login_and_only_then()
    {
        // This was counted before the server had to reset its accounts.
        SyncReportModule.CountReceived(ServerItem.NewInfiniteItem(ServerItemType.InfiniteHeart, 600));
        LogInAgain();
        // The 3 hearts checked below are 1 from the first mail and 2 from the second, so none may
        // be left from the start.
        Heart.Remove_Dev();
        BatteryPack.Remove_Dev();
        var account = GameSystem.FindModule<LuskModule>()!.Qosn;
        AccountFile.Deliver(game.Folder, account, new Mail { Type = MailType.Heart, SenderId = 9001 });
        AccountFile.Deliver(game.Folder, account, new Mail
        {
            Attachments = [ServerItem.NewCostume(CAP), ServerItem.NewStackable(ServerItemType.Heart, 2), ServerItem.NewInfiniteItem(ServerItemType.InfiniteHeart, 60)],
        });
        // The server must know of these coins before it can take the prices from them: 2000 + 9000
        // - 900 - 900 - 100 leaves the 9100 checked below.
        Reports.GainStoryReward("test", [ServerItem.NewCoin(9000)]);
        game.Until(() => Reports.IsJournalEmpty, "waiting for the coins");

        Lose(new TakeMailsReq { MailIds = [1, 2] });
        Lose(new PurchaseReq { Kind = PurchaseKind.BatteryFull }, new PurchaseReq { Kind = PurchaseKind.MoreTurnLv1 });
        Lose(new PurchaseCostumeReq { TotalPrice = 100, Costumes = [CostumeItem.FromUniqueKey(JACKET)] });
        // The first round finds neither costume and gets both by its login. The second logs in
        // once more and must see the same numbers, so nothing is paid out twice.
        for (var login = 1; login <= 2; login++)
        {
            Assert.Equal((login > 1, login > 1), (Has(CAP), Has(JACKET)));
            LogInAgain();
            Assert.Equal((3, 5), (Heart.CurrentState.Count, BatteryPack.CurrentCount));
            // The 60 minutes of the mail are 3600 seconds. The 600 counted before the first login
            // would push this far out of the range.
            Assert.InRange(Heart.GetInfiniteRemainTime(), 3500, 3600);
            Assert.Equal((9100, 900 + 900), (SyncResources.Coin, UserRecord.Get(UserRecordType.UseCoin).IntArg));
        }
        Assert.Equal((true, false), (SyncReportModule.TakePrepaid(PurchaseKind.MoreTurnLv1), SyncReportModule.TakePrepaid(PurchaseKind.MoreTurnLv1)));
    }

    [Theory]
    [InlineData("spooky_1", 0)]
    [InlineData("spooky_2", 120)]
    [InlineData("beach_1", 0)]
    public void What_was_paid_for_comes_with_the_next_restore(string product, int minutes)
    {
        var id = ProductRow.ProductIdOf(product);
        var payment = new PaymentLedger(game.Folder).Add(id);
        // The test sends this request itself, so the game misses the reply.
        var grant = new PayReq { ItemId = id, LuskBillingInfo = new() { ProductId = id, StampToken = payment.Stamp } };
        Answer(grant);
        Assert.Equal(PayReqResult.OK, grant.Result);

        StashStorage.SetString("UNANSWERED_PAYMENTS", id);
        Answer(new BillingModule.RestoreReq());
        Assert.Equal("", StashStorage.GetString("UNANSWERED_PAYMENTS", defValue: null));
        Assert.All(grant.VariedItems!.Where(item => item.Type == ServerItemType.Costume), item => Assert.True(Has(item.Desc!), item.Desc));
        // Adding 59 rounds seconds up to minutes: 7150 left gives 7209 / 60 = 120, and 0 stays 0.
        // The first item holds the coins, which come on top of the starting 2000.
        Assert.Equal((minutes, grant.VariedItems![0].Count + 2000), ((Heart.GetInfiniteRemainTime() + 59) / 60, SyncResources.Coin));
    }

    [Fact]
    public void Five_paid_offers_bring_five_pieces_though_one_reply_is_lost()
    {
        for (var number = 1; number <= 5; number++)
        {
            var purchase = new BillingModule.PurchaseReq { PayItem = BillingModule.GetModule().FindPayItemById($"{AppKey.BUNDLE_ID}_beach_{number}")! };
            // The reply comes only after the sheet is confirmed, so Answer, which waits for it,
            // would get stuck here.
            var buying = WaitFor.Reply(purchase);
            game.Until(() => ((LocalPlatform)Lusk.Platform).Store.OpenSheet != null, "waiting for the sheet");
            if (number == 2) game.LoseReply<PayReq>(Confirm, coinsAfterwards: 4000);
            else Confirm();
            game.Until(() => buying.IsTriggered, "waiting for the end");
            Assert.Equal(number != 2, purchase.Success);
            if (number == 2) LogInAgain();
        }
        Answer(new BillingModule.RestoreReq());
        // Has can count a piece only once, so 5 means that the lost offer brought a piece of its
        // own and not a duplicate.
        Assert.Equal((7000, 5), (SyncResources.Coin, beachPieces.Count(Has)));

        void Confirm() => game.Click("StoreCanvas/ConfirmButton");
    }

    static bool Has(string costume) => CostumeStorage.CollectCostumes.Contains(CostumeItem.FromUniqueKey(costume));

    /// <summary>Sends requests that the server grants, but lets the game believe that they have failed.</summary>
    void Lose<T>(params T[] requests) where T : SuccessRequestBase
    {
        var granted = 0;
        GameSystem.Dispatcher.RegisterHandler<T>(reply =>
        {
            // The server's verdict is counted before it is overwritten; otherwise a request that
            // was really refused would pass for a lost reply.
            if (reply.Success) granted++;
            reply.Success = false;
        }, null, HandlerDesc.From((int)HandlerPriority.Initial, kind: DispatchKind.Reply));
        foreach (var request in requests) Answer(request);
        Assert.Equal(requests.Length, granted);
    }

    void Answer<T>(T request) where T : RequestBase
    {
        var reply = WaitFor.Reply(request);
        game.Until(() => reply.IsTriggered, "waiting for the reply");
    }

    void LogInAgain()
    {
        Server.Close();
        Server.Open();
        game.Until(() => Server.IsOpened, "logging in");
    }
}
