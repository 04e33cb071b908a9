/*
 * Sells special offers and the piggy bank, each in a private sequence that its public method wraps
 * in ToItsEnd, which lowers the status bar and allows input if the sequence fails. Both go through
 * login, silent restore, a check that the sale still stands, the dialog, a second login, payment
 * and result. A free offer turns off to GiveFreeOffer after the second login. Costumes drawn by
 * the server arrive in BuyResultCostumeItems, which SellOffer empties before the dialog and reads
 * after the payment.
 */
using System.Collections;

namespace Varnok;

// The part that sells offers and the piggy bank. Records a sale before showing it, because the game may end any time.
public static partial class DialogSequence
{
    const DialogOptions OFFER_OPTIONS = DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside;

    /// <summary>
    /// Looks the module up on each use and expects to find it, so a sequence must check for null
    /// first when the player may have been sent to the title.
    /// </summary>
    static SpecialOfferModule Offers => GameSystem.FindModule<SpecialOfferModule>()!;

    public static IEnumerator SpecialOffer(SpecialOfferRow specialOfferRow, DialogOptions dialogOptions)
    {
        yield return ToItsEnd(SellOffer(specialOfferRow, dialogOptions));
    }

    /// <param name="price">The text of the price.</param>
    public static IEnumerator BuyPiggyBank(PayItemRow payItemRow, int curCoin, string price, bool showProgressBar, DialogOptions dialogOptions)
    {
        // Caps the sale at what the product can hold: with an ArgMax of 500, a bank of 700 coins
        // sells 500.
        yield return ToItsEnd(SellPiggyBank(payItemRow, Math.Min(payItemRow.ArgMax, curCoin), price, showProgressBar, dialogOptions));
    }

    static IEnumerator SellOffer(SpecialOfferRow offer, DialogOptions options)
    {
        var login = CheckLogin();
        yield return login;
        if (!login.Value) yield break;
        yield return Restore(withDialogs: false);
        // The restore may have delivered this very offer, or the player been sent to the title meanwhile.
        if (GameSystem.FindModule<SpecialOfferModule>() == null) yield break;
        if (Offers.FindSpecialOfferArgsById(offer.Id) is not { } args || !Offers.IsOnSale(offer.Id)) yield break;
        // Removes the costumes of earlier purchases, which would otherwise be worn and shown again
        // with this one.
        Offers.BuyResultCostumeItems.Clear();
        var dialog = SpecialOfferModule.ShowDialog(offer, args, OFFER_OPTIONS);
        yield return dialog.WaitForClose();
        if (ChosenProduct(dialog) is not { } pid) yield break;
        // The dialog may have been open for long, so the login is checked again. Success leaves
        // the input blocked for the payment.
        yield return login = CheckLogin();
        if (!login.Value) yield break;
        if (pid == LimitedOfferDialog.FREE)
        {
            // No payment request follows here, so the block left by CheckLogin has to be lifted by
            // hand.
            InputBlockModule.Allow(applyInstantly: false);
            GiveFreeOffer(offer, args, options);
            yield break;
        }

        if (RequestFor(pid, savedCoins: 0) is not { } purchase) yield break;
        yield return WaitFor.Reply(purchase);
        if (!purchase.Success)
        {
            yield return ExplainFailure(purchase, "dialog_buySpecialFail", options);
            yield break;
        }
        // Has to precede RecordSale, which asks whether the offer is finished and then saves.
        if (args.Priority != 0) Offers.AddSoldLimitedOfferPid(pid);
        RecordSale(offer, args);
        // The row doesn't name the costumes that the server has drawn.
        List<CostumeItem> granted = [.. Offers.BuyResultCostumeItems];
        foreach (var costume in granted) Wear(costume, costume.CharacterId!, isSaved: true);
        // Union drops costumes that are both drawn and named in the row, so each is shown once.
        // Unlike in the coin shop, the clone's costume is saved too.
        List<CostumeItem> costumes = [.. granted.Union(WearCostumesOf(purchase.PayItem, isSavedForClone: true))];
        yield return Present(purchase.PayItem, purchase.PayItem.TotalCoin, costumes, options);
    }

    static void GiveFreeOffer(SpecialOfferRow offer, SpecialOfferModule.SpecialOfferArgs args, DialogOptions options)
    {
        // FREE is one key for all free offers, so while it is recorded as sold, none of them gives
        // anything.
        if (Offers.IsSoldLimitedOfferPid(LimitedOfferDialog.FREE)) return;
        var reward = EventRewardDB.Get(args.EventRewardId, eventType: "", args.EventRewardKind);
        // Without a reward the offer is neither marked as sold nor recorded.
        if (reward.Id == null) return;
        GameSystem.FindModule<SyncReportModule>()!.GainEventReward(reward.Id, reward);
        Offers.AddSoldLimitedOfferPid(LimitedOfferDialog.FREE);
        RecordSale(offer, args);
        PurchaseResultDialog.Show(reward, options | DialogOptions.AutoCloseChildDialog);
    }

    static void RecordSale(SpecialOfferRow offer, SpecialOfferModule.SpecialOfferArgs args)
    {
        MessageBase purchased = args.Priority != 0 ? new SpecialOfferModule.LimitedOfferPurchased() : new SpecialOfferModule.SpecialOfferPurchased();
        // The message only goes out once the offer counts as finished, but both storages are saved
        // in any case.
        if (Offers.IsPurchaseFinishedOffer(offer.Id)) purchased.Dispatch();
        StorageModule.SaveNow<StashStorage>();
        StorageModule.SaveNow<BasicStorage>();
    }

    static IEnumerator SellPiggyBank(PayItemRow row, int coins, string price, bool showProgressBar, DialogOptions options)
    {
        var login = CheckLogin();
        yield return login;
        if (!login.Value) yield break;
        yield return Restore(withDialogs: false);
        // The restore may have delivered the coins of this very bank, or the player been sent to the title meanwhile.
        if (GameSystem.FindModule<PiggyBankModule>() == null || PiggyBankModule.CurrentCoin < coins) yield break;
        var dialog = BuyPiggyBankDialog.Show(row.ArgMin, row.ArgMax, coins, row.ProductId!, price, showProgressBar, OfferDialog.CHILD_OPTIONS);
        yield return dialog.WaitForClose();
        // With 0 coins the dialog still opens, but confirming it buys nothing.
        if (!dialog.IsConfirmed || coins == 0) yield break;
        yield return login = CheckLogin();
        if (!login.Value) yield break;

        // Sends the amount that the dialog showed, even if the bank has grown since.
        var purchase = new BillingModule.PurchaseReq { PayItem = row, IntArg1 = coins };
        yield return WaitFor.Reply(purchase);
        if (purchase.Success) new PiggyBankModule.Purchased().Dispatch();
        yield return purchase.Success ? Present(row, coins, costumes: [], options) : ExplainFailure(purchase, "dialog_buyCoinFail", options);
    }
}
