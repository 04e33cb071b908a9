/*
 * Runs purchases and restores against a pretend store and a ledger of payments in the game's
 * folder. A sale goes through PurchaseCoin, which notes its outcome in endings, while Send puts
 * requests straight to the billing module. Read and Click answer the dialogs in between. The
 * constructor does not start the game, since some tests must first put a payment or a setting in
 * place.
 */
using System.Collections;
using Services;
using Varnok.Common;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests payments that are interrupted, fail or arrive late, and products with wrong data.</summary>
public sealed class BillingTests : IDisposable
{
    const string PACK = AppKey.BUNDLE_ID + "_coins_1", COSTUMES = AppKey.BUNDLE_ID + "_spooky_1";

    readonly RunningGame game = new();
    readonly List<string> endings = [];

    static BillingModule Billing => BillingModule.GetModule();
    static PretendStore Store => ((LocalPlatform)Lusk.Platform).Store;
    static bool IsBlocked => GameSystem.FindModule<InputBlockModule>()!.IsBlocked;

    /// <summary>
    /// A new ledger is made at each use, so the tests see what is in the folder now and not an
    /// earlier state.
    /// </summary>
    PaymentLedger Ledger => new(game.Folder);

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_was_paid_before_the_start_is_granted_at_the_title()
    {
        // Added before StartUp, so that the start itself finds the payment. Granting it must also
        // take it out of the ledger.
        Ledger.Add(PACK);
        game.StartUp();
        Read("Your purchases have been restored.\nHandful of coins");
        Assert.Equal((3000, 0, false), (SyncResources.Coin, Ledger.All().Count, IsBlocked));
    }

    [Fact]
    public void Buying_what_is_paid_already_restores_it_and_takes_no_second_payment()
    {
        OpenShop();
        // Added when the shop is already open, so the restore at the start has not seen it and the
        // sale runs into it. The sale ends as canceled although the coins arrive, because they
        // come from the restore.
        Ledger.Add(AppKey.BUNDLE_ID + "_package_1");
        game.Click("DialogCanvas/Products/OkButton");
        game.Click("StoreCanvas/ConfirmButton");
        Read(I18N.GetText("dialog_buyCoinFail"));
        Read(I18N.GetText("dialog_processBillingRestore"));
        Read("Your purchases have been restored.\nSewing kit");
        Assert.Equal((3500, 0, false), (SyncResources.Coin, Ledger.All().Count, IsBlocked));
        Assert.Equal(["canceled"], endings);
    }

    /// <summary>
    /// A refused payment must stay in the ledger, or the player's money would be lost to later
    /// restores. RestoreFinished is not sent, as its listeners treat the products as bought.
    /// ProcessDialog decides only whether the player is told.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_payment_that_the_server_refuses_stays_and_is_no_success(bool withDialogs)
    {
        game.StartUp();
        Ledger.Add("withdrawn");
        var restored = WaitFor.Message<BillingModule.RestoreFinished>();
        var reply = Send(new BillingModule.RestoreReq { ProcessDialog = withDialogs });
        if (withDialogs) Read(I18N.GetText("dialog_processBillingRestore"));
        if (withDialogs) Read(I18N.GetText("dialog_billingRestoreFailed"));
        game.Until(() => reply.IsDone, "waiting for the restore");
        Assert.Equal((false, 1, false), (restored.IsTriggered, Ledger.All().Count, IsBlocked));
    }

    [Fact]
    public void A_grant_whose_reply_was_lost_counts_as_bought_once()
    {
        game.StartUp();
        // The ledger is empty and just this note is left, as after a grant whose reply got lost.
        // The first restore reports the product and uses up the note, so the second sends no
        // message and Message stays null.
        StashStorage.SetString("UNANSWERED_PAYMENTS", COSTUMES);
        foreach (var isNews in (bool[])[true, false])
        {
            var restored = WaitFor.Message<BillingModule.RestoreFinished>();
            var reply = Send(new BillingModule.RestoreReq());
            game.Until(() => reply.IsDone, "waiting for the restore");
            Assert.Equal(isNews ? [COSTUMES] : null, restored.Message?.ProductIds);
        }
    }

    [Fact]
    public void A_second_request_is_answered_and_leaves_the_first_alone()
    {
        game.StartUp();
        // Both requests are sent before a frame runs. Each needs an answer, or the chore that
        // waits for it would never finish.
        Chore[] restores = [Send(new BillingModule.RestoreReq()), Send(new BillingModule.RestoreReq())];
        game.Until(() => restores.All(chore => chore.IsDone), "waiting for both restores");

        BillingModule.PurchaseReq first = new() { PayItem = Billing.FindPayItemById(PACK)! }, second = new() { PayItem = first.PayItem };
        var purchase = Send(first);
        var refusal = Send(second);
        game.Until(() => Store.OpenSheet != null && refusal.IsDone, "waiting for the sheet");
        // The second purchase is refused while the first has its sheet open. The input must still
        // be blocked then, because the block belongs to the first.
        Assert.Equal((false, true), (second.Success, IsBlocked));
        game.Click("StoreCanvas/ConfirmButton");
        game.Until(() => purchase.IsDone, "waiting for the grant");
        Assert.Equal((true, 3000, false), (first.Success, SyncResources.Coin, IsBlocked));
        Assert.Equal(TimeModule.Now(), BasicStorage.LastBillingTime, TimeSpan.FromMinutes(1));
        Assert.Equal("", StashStorage.GetString("UNANSWERED_PAYMENTS", defValue: null));
    }

    [Fact]
    public void Bad_rows_are_logged_and_the_rest_sells()
    {
        game.StartUp();
        var package = Billing.FindPayItemById(AppKey.BUNDLE_ID + "_package_1")!;
        package.Costumes = "Jacket/ziriz";
        var stranger = new PayItemRow { ProductId = "stranger", Price = 2.5f, Bomb = 1, ArgsForClient = "shopItemFirst=2" };
        new SyncReportModule.ShopItemListUpdated { PayItems = [package, stranger, package] }.Dispatch();
        game.Problems.Expect("twice");
        OpenShop();
        game.Until(() => RunningGame.Shows("DialogCanvas/Products"), "waiting for the shop");
        List<ShopItemComponent> cells = PlayTarget.Find("DialogCanvas/Products")!.Transform.FindChilds<ShopItemComponent>();
        Assert.Equal(["$2.99", "$2.5"], cells.Select(cell => cell.PriceText.Value));
        game.Click("DialogCanvas/Products/OkButton");
        game.Click("StoreCanvas/ConfirmButton");
        game.Click("DialogCanvas/PurchaseResultDialog(Clone)/OkButton");
        game.Problems.Expect("Jacket/ziriz");
        Assert.Equal(["bought"], endings);
    }

    [Fact]
    public void A_shop_without_rows_opens_and_closes()
    {
        game.StartUp();
        // The message carries no PayItems at all, so the shop has to cope with an absent list.
        new SyncReportModule.ShopItemListUpdated().Dispatch();
        OpenShop();
        game.Click("DialogCanvas/ExtendButton");
        game.Click("DialogCanvas/CloseButton");
        Assert.Equal(["canceled"], endings);
    }

    [Fact]
    public void A_store_that_is_switched_off_only_says_that_coins_are_lacking()
    {
        // The setting must be there before StartUp. OpenShop is no use here, since it would wait
        // for a shop that does not open. Neither callback is called, which leaves endings empty.
        GameSystem.Config.Set("CloseStore", "True");
        game.StartUp();
        Chore.Create(PurchaseCoin()).Execute();
        Read(I18N.GetText("dialog_noCoin"));
        Assert.Equal((0, false), (endings.Count, IsBlocked));
    }

    [Fact]
    public void A_product_that_the_server_does_not_know_is_named_in_the_log()
    {
        OpenShop();
        // The product id is swapped in the open dialog and confirmed directly, as no button offers
        // an unknown product.
        Dialog.CurrentDialog!.Params["pid"] = "nothing";
        Dialog.CurrentDialog.Confirm(DialogConfirmType.Ok);
        game.Until(() => endings.Count > 0, "waiting for the end of the sale");
        game.Problems.Expect("코인 구매 상품 pid가 잘못되었습니다. pid = nothing");
        Assert.Equal(("canceled", false), (endings.Single(), IsBlocked));
    }

    /// <summary>
    /// Waits for the reply in a chore, so that the test can go on running frames and clicking.
    /// IsDone tells that the reply has come, and the results are then read from the request itself.
    /// </summary>
    static Chore Send(RequestBase request)
    {
        return Chore.Execute(Ask);

        IEnumerator Ask()
        {
            yield return WaitFor.Reply(request);
        }
    }

    IEnumerator PurchaseCoin() => DialogSequence.PurchaseCoin(DialogOptions.AutoClose, () => endings.Add("bought"), () => endings.Add("canceled"));

    void OpenShop()
    {
        // Tests that send rows first have started the game already, so a second StartUp must do no
        // harm.
        game.StartUp();
        Chore.Create(PurchaseCoin()).Execute();
        game.Until(() => Dialog.CurrentDialog is CoinShopDialog { IsOpened: true }, "waiting for the shop");
    }

    void Read(string text)
    {
        // Waits for any open basic dialog and compares the text afterwards. A wrong dialog thus
        // fails with both texts instead of a timeout.
        game.Until(() => Dialog.CurrentDialog is BasicDialog { IsOpened: true }, "waiting for: " + text);
        Assert.Equal(text, ((BasicDialog)Dialog.CurrentDialog!).Content);
        game.Click("DialogCanvas/BasicDialog(Clone)/OkButton");
    }
}
