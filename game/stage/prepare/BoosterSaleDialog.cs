using System.Collections;

namespace Varnok;

/// <summary>A dialog that can sell its booster for coins. It is confirmed when the player has the booster.</summary>
public abstract class BoosterSaleDialog : BoosterDialog
{
    const string OPEN_COIN_SHOP = "OpenCoinShop";

    public int Price => BoosterIndex switch { 0 => BoosterOptions.Booster1Price, 1 => BoosterOptions.Booster2Price, _ => BoosterOptions.Booster3Price };

    /// <summary>Whether the dialog was cancelled because the player has too few coins. Its opener should then offer the shop.</summary>
    public bool WantsCoinShop => Params.GetValueOrDefault(OPEN_COIN_SHOP) == "true";

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        Params[OPEN_COIN_SHOP] = "false";
        SetText("OkButton/PriceText", $"{Price}");
        return true;
    }

    protected IEnumerator Buy()
    {
        if (SyncResources.Coin < Price)
        {
            Params[OPEN_COIN_SHOP] = "true";
            CancelByButton(DialogCancelType.Cancel);
            yield break;
        }
        SoundModule.PlaySound("PayCoin");
        var purchase = PurchaseHelper.WaitForPurchaseReturn(SyncResources.BoosterIndexToPurchaseKind(BoosterIndex));
        yield return purchase;
        if (purchase.Value) Confirm(DialogConfirmType.Ok);
        else Cancel(DialogCancelType.Cancel);
    }
}
