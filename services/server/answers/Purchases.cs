using Varnok.Common;
using Varnok.Protocol;

namespace Services;

/// <summary>Answers purchases for coins and season coins.</summary>
static class Purchases
{
    // The client adds lives, batteries and moves itself, as they have no balance here.
    static readonly Dictionary<PurchaseKind, ServerItemType> pieces = new()
    {
        [PurchaseKind.BoosterRocketAndButterfly] = ServerItemType.BoosterRocketAndButterfly,
        [PurchaseKind.BoosterBomb] = ServerItemType.BoosterBomb,
        [PurchaseKind.BoosterCube] = ServerItemType.BoosterCube,
        [PurchaseKind.Eraser] = ServerItemType.Eraser,
        [PurchaseKind.Scissor] = ServerItemType.Scissors,
        [PurchaseKind.Hammer] = ServerItemType.Hammer,
        [PurchaseKind.MoreTurnLv3] = ServerItemType.Eraser,
    };

    public static bool Buy(Visit visit, PurchaseReq purchase)
    {
        var account = visit.Account;
        if (!Enum.IsDefined(purchase.Kind) || !account.TryPay(ServerItemType.Coin, CoinPrices.Of(purchase.Kind))) return false;
        if (pieces.TryGetValue(purchase.Kind, out var piece)) account.Add(piece, 1);
        Deliveries.HandOut(visit, [ServerItem.NewPurchase(purchase.Kind, 1)]);
        purchase.TotalItems = account.Totals();
        return true;
    }

    /// <summary>Takes the price of costumes that the client tells, since the wardrobe and its prices are kept by the client.</summary>
    public static bool Buy(Visit visit, PurchaseCostumeReq purchase)
    {
        if (!visit.Account.TryPay(ServerItemType.Coin, purchase.TotalPrice)) return false;
        HandOut(visit, purchase.Costumes);
        purchase.TotalItems = visit.Account.Totals();
        return true;
    }

    public static bool Buy(Visit visit, PurchaseBySeasonCoinReq purchase)
    {
        if (!visit.Account.TryPay(ServerItemType.SeasonCoin, purchase.TotalSeasonCoinPrice)) return false;
        HandOut(visit, purchase.Costumes);
        purchase.TotalItems = visit.Account.Totals();
        return true;
    }

    /// <summary>Records costumes as handed out. A key that the client could not read again is left out.</summary>
    static void HandOut(Visit visit, List<CostumeItem>? costumes)
    {
        var keys = (costumes ?? []).Select(costume => costume.GetUniqueKey()).Where(key => CostumeItem.ReadUniqueKey(key) != null);
        Deliveries.HandOut(visit, keys.Select(ServerItem.NewCostume));
    }
}
