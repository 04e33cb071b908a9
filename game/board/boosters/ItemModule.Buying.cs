using System.Collections;

namespace Varnok;

// The part of the tools that sells one when the player has none left. Moves on the board are off meanwhile.
public partial class ItemModule
{
    [Injection] readonly Stage stage = null!;

    ItemBuyDialog? offer;
    Chore? buying;

    /// <summary>Offers a tool for coins. The answer comes when the player has bought it or declined.</summary>
    public class BuyRequest : RequestBase
    {
        public ItemType ItemType;
    }

    IEnumerator Sell(BuyRequest request)
    {
        yield return AtEnd.GoOn(() => request.Reply());
        yield return StageInputModule.Hold();
        var itemType = request.ItemType;
        var price = ToPrice(itemType);
        // The stage may be decided behind the dialog, when matches go on.
        while (!stage.IsDecided)
        {
            offer = ItemBuyDialog.Show(itemType, price, DialogOptions.AutoClose);
            yield return offer.WaitForClose();
            if (!offer.IsConfirmed) break;
            if (SyncResources.Coin < price)
            {
                yield return PurchaseHelper.OfferCoins();
                continue;
            }
            var purchase = PurchaseHelper.WaitForPurchaseReturn(ToPurchaseKind(itemType));
            yield return purchase;
            if (purchase.Value) break;
        }
    }

    void WithdrawOffer()
    {
        if (offer is { IsInitialized: true }) offer.Close();
    }

    void StopBuying()
    {
        Smart.Cleanup(ref buying);
        WithdrawOffer();
    }

    [RequestHandler]
    void Handler(BuyRequest request)
    {
        if (StageInputModule.IsEnabled) buying = Chore.Execute(Sell, request);
        else request.Reply();
    }

    [Handler] void Handler(Stage.ClearReserved msg) => WithdrawOffer();
    [Handler] void Handler(Stage.Finished msg) => WithdrawOffer();
}
