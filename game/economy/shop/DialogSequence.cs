using System.Collections;

namespace Varnok;

/// <summary>
/// Leads through a purchase for money: login, silent restore, the dialog that sells, payment and result. Each sequence runs to its end even
/// if its caller is cancelled, so that input and status bar are always released.
/// </summary>
public static partial class DialogSequence
{
    const string TAG = "DialogSequence";

    enum Outcome { NotOffered, Canceled, Bought }

    /// <summary>Opens the coin shop. Runs no callback when the login fails or the server has switched the shop off.</summary>
    /// <param name="dialogOptions">Usually <see cref="DialogOptions.AutoClose"/>; all dialogs open on top of the caller's.</param>
    /// <param name="funcOnSuccess">Runs after a purchase, when the last dialog has closed.</param>
    /// <param name="funcOnCancel">Runs when nothing was bought, even after a payment that failed.</param>
    public static IEnumerator PurchaseCoin(DialogOptions dialogOptions, Action? funcOnSuccess = null, Action? funcOnCancel = null)
    {
        var outcome = new ChoreArgs<Outcome>();
        yield return ToItsEnd(SellCoins(dialogOptions, outcome));
        var callback = outcome.ReturnValue switch { Outcome.Bought => funcOnSuccess, Outcome.Canceled => funcOnCancel, _ => null };
        if (callback != null) yield return Exitable.Action(callback);
    }

    static IEnumerator SellCoins(DialogOptions options, ChoreArgs<Outcome> outcome)
    {
        if (!SyncReportModule.StoreEnable)
        {
            LogSystem.Info("The server has switched the store off");
            yield return Tell("dialog_noCoin", DialogOptions.None);
            yield break;
        }
        var login = CheckLogin();
        yield return login;
        if (!login.Value) yield break;
        RaiseStatusBar();
        yield return Restore(withDialogs: false);

        var shop = CoinShopDialog.Show(options ^ DialogOptions.AutoClose | DialogOptions.ChildDialog);
        yield return shop.WaitForInput();
        var pid = ChosenProduct(shop);
        var type = StringConv.ToEnum(shop.Params.GetValueOrDefault("type"), ShopItemType.Normal, ignoreCase: false);
        if (pid != null) yield return login = CheckLogin();
        outcome.ReturnValue = login.Value ? Outcome.Canceled : Outcome.NotOffered;

        var purchase = pid != null && login.Value ? RequestFor(pid, type == ShopItemType.PiggyBank ? PiggyBankModule.CurrentCoin : 0) : null;
        if (purchase != null)
        {
            LogSystem.Info("PURCHASE COIN : PURCHASE REQ");
            yield return WaitFor.Reply(purchase);
            LogSystem.Info("PURCHASE COIN : PURCHASE REQ END");
            if (purchase.Success && type == ShopItemType.PiggyBank) new PiggyBankModule.Purchased().Dispatch();
            if (purchase.Success && type == ShopItemType.SpecialOffer) new SpecialOfferModule.SpecialOfferPurchased().Dispatch();
        }
        shop.Close();
        if (purchase == null) yield return shop.WaitForClose();
        // The caller's dialog may come next and raise the bar for itself, so it can't be lowered any later.
        LowerStatusBar();
        if (purchase == null) yield break;
        if (!purchase.Success) yield return ExplainFailure(purchase, "dialog_buyCoinFail", options);
        else
        {
            outcome.ReturnValue = Outcome.Bought;
            var coins = type == ShopItemType.PiggyBank ? purchase.IntArg1 : purchase.PayItem.TotalCoin;
            yield return Present(purchase.PayItem, coins, WearCostumesOf(purchase.PayItem, isSavedForClone: false), options);
        }
    }

    static ChoreSignal ToItsEnd(IEnumerator sequence)
    {
        var chore = Chore.Create(sequence);
        chore.WhenFailed(() =>
        {
            LowerStatusBar();
            InputBlockModule.Allow(applyInstantly: false);
        });
        return WaitFor.Chore(chore);
    }

    /// <summary>Makes sure that the player is logged in. On success, input stays blocked until the next step allows it.</summary>
    static ChoreReturnEnumerator<bool> CheckLogin() => ConnectionModule.WaitForLoginReturn(allowInputIfSuccess: false);

    static ChoreSignal Restore(bool withDialogs) => WaitFor.Reply(new BillingModule.RestoreReq { ProcessDialog = withDialogs });

    static string? ChosenProduct(Dialog dialog) => dialog.IsConfirmed ? dialog.Params.GetValueOrDefault("pid") : null;

    /// <summary>Creates the request for a product. When there is no such product, returns null and allows input.</summary>
    static BillingModule.PurchaseReq? RequestFor(string pid, int savedCoins)
    {
        if (BillingModule.GetModule().FindPayItemById(pid) is { } row) return new() { PayItem = row, IntArg1 = Math.Min(savedCoins, row.ArgMax) };
        LogSystem.Error($"코인 구매 상품 pid가 잘못되었습니다. pid = {pid}");
        InputBlockModule.Allow(applyInstantly: false);
        return null;
    }

    static void RaiseStatusBar()
    {
        new PlayerStatus.ChangerOrderLayer { IsLayerOverDialog = true }.Dispatch();
        new PlayerStatus.SetEnableCall { Tag = TAG, EnableStatus = StatusType.None }.Dispatch();
        new PlayerStatus.SetVisibleCall { Tag = TAG, VisibleStatus = StatusType.Coin }.Dispatch();
    }

    static void LowerStatusBar()
    {
        new PlayerStatus.ChangerOrderLayer { IsLayerOverDialog = false }.Dispatch();
        new PlayerStatus.SetVisibleCall { Tag = TAG, VisibleStatus = StatusType.All, ChangeEnable = true }.Dispatch();
    }

    static IEnumerator Tell([Names(NameKind.Text)] string textId, DialogOptions options) =>
        BasicDialog.Wait(I18N.GetText(textId), I18N.GetText("btn_ok"), options | DialogOptions.AutoCloseChildDialog);

    static IEnumerator ExplainFailure(BillingModule.PurchaseReq purchase, [Names(NameKind.Text)] string textId, DialogOptions options)
    {
        yield return Tell(textId, options);
        if (purchase.ResultType == BillingModule.ResultType.RestoreItemExists) yield return Restore(withDialogs: true);
    }

    static IEnumerator Present(PayItemRow row, int coins, List<CostumeItem> costumes, DialogOptions options)
    {
        EntitySystem.Get<CoinStatus>()?.SetTrackMode(isTrackMode: true);
        if (costumes.Count > 0) yield return TownUtility.CostumeRewardDialogChore(costumes, title: null, desc: null, DialogOptions.AutoCloseChildDialog);
        yield return PurchaseResultDialog.Show(row, coins, options | DialogOptions.AutoCloseChildDialog).WaitForClose();
    }

    /// <summary>Adds the costumes of a product to the wardrobe and lets their owners wear them. A broken key is left out.</summary>
    static List<CostumeItem> WearCostumesOf(PayItemRow row, bool isSavedForClone)
    {
        var clone = BillingModule.GetModule().FindPayItemArgsById(row.ProductId)?.ViewClone ?? "";
        var costumes = SpecialOfferModule.ReadCostumes(row.CostumeKeys(), $"The product {row.ProductId}");
        foreach (var costume in costumes)
        {
            GameSystem.FindModule<WardrobeModule>()?.Collect(costume, checkSeen: false);
            Wear(costume, costume.CharacterId!, isSaved: true);
            if (clone.Length > 0) Wear(costume, clone, isSavedForClone);
        }
        return costumes;
    }

    static void Wear(CostumeItem costume, string characterId, bool isSaved)
    {
        GameSystem.FindModule<CharacterViewModule>()?.FindCharacter(characterId)?.SetCostume(costume);
        if (isSaved) GameSystem.FindModule<WardrobeModule>()?.Set(costume.ItemType, characterId, costume, skipUnknown: false);
    }
}
