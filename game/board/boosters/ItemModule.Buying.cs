using System.Collections;

namespace Varnok;

/// <summary>Buying a tool of which none is left. The board takes no moves meanwhile.</summary>
public partial class ItemModule
{
    [Injection] readonly Stage stage = null!;

    ItemBuyDialog? offer;
    Chore? buying;
    bool isClearReserved;

    /// <summary>Offers a tool for coins; answered when the player has bought it or declined.</summary>
    public class BuyRequest : RequestBase
    {
        public ItemType ItemType;
    }

    /// <summary>A cascade may win the play behind the dialog.</summary>
    bool IsPlayOver => stage.IsFinished || isClearReserved;

    IEnumerator DoBuyItem(ItemType itemType)
    {
        var price = ToPrice(itemType);
        while (!IsPlayOver)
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
        // A shuffle or a gift box that began meanwhile would put back the input as it found it: off.
        while (!stage.IsStable && !IsPlayOver) yield return WaitFor.Update();
    }

    void WithdrawOffer()
    {
        if (offer is { IsInitialized: true }) offer.Close();
    }

    void StopBuying()
    {
        if (buying != null) buying.OnFinished = null;
        Smart.Cleanup(ref buying);
        WithdrawOffer();
    }

    [RequestHandler]
    void Handler(BuyRequest request)
    {
        if (!StageInputModule.IsEnabled)
        {
            request.Reply();
            return;
        }
        StageInputModule.IsEnabled = false;
        buying = Chore.Create(DoBuyItem(request.ItemType));
        // However the routine ends.
        buying.OnFinished = _ =>
        {
            if (!IsPlayOver) StageInputModule.IsEnabled = true;
            request.Reply();
        };
        buying.Execute();
    }

    [Handler]
    void Handler(Stage.ClearReserved msg)
    {
        isClearReserved = true;
        WithdrawOffer();
    }

    [Handler] void Handler(Stage.Finished msg) => WithdrawOffer();
    [Handler] void Handler(StageDomain.Initialized msg) => isClearReserved = false;
}
