using Varnok.Protocol;

namespace Services;

/// <summary>What is bought for coins and season coins.</summary>
static class Purchases
{
    // Lives, batteries and moves have no balance here: the client adds them when it hears that they are paid.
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

    public static bool Buy(Account account, PurchaseReq purchase)
    {
        if (!Enum.IsDefined(purchase.Kind) || !account.TryPay(ServerItemType.Coin, CoinPrices.Of(purchase.Kind))) return false;
        if (pieces.TryGetValue(purchase.Kind, out var piece)) account.Add(piece, 1);
        purchase.TotalItems = account.Totals();
        return true;
    }

    /// <summary>The wardrobe is the client's, and so are its prices.</summary>
    public static bool Buy(Account account, PurchaseCostumeReq purchase)
    {
        if (!account.TryPay(ServerItemType.Coin, purchase.TotalPrice)) return false;
        purchase.TotalItems = account.Totals();
        return true;
    }

    public static bool Buy(Account account, PurchaseBySeasonCoinReq purchase)
    {
        if (!account.TryPay(ServerItemType.SeasonCoin, purchase.TotalSeasonCoinPrice)) return false;
        purchase.TotalItems = account.Totals();
        return true;
    }
}
