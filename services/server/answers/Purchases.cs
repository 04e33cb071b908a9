using Varnok.Protocol;

namespace Services;

/// <summary>What is bought for coins and season coins.</summary>
static class Purchases
{
    // Lives, batteries and moves have no balance here: the client adds them when it hears that they are paid.
    static readonly Dictionary<PurchaseKind, (int Price, ServerItemType Piece)> goods = new()
    {
        [PurchaseKind.HeartFull] = (900, ServerItemType.None),
        [PurchaseKind.BoosterRocketAndButterfly] = (1300, ServerItemType.BoosterRocketAndButterfly),
        [PurchaseKind.BoosterBomb] = (1900, ServerItemType.BoosterBomb),
        [PurchaseKind.BoosterCube] = (900, ServerItemType.BoosterCube),
        [PurchaseKind.Eraser] = (1900, ServerItemType.Eraser),
        [PurchaseKind.Scissor] = (3800, ServerItemType.Scissors),
        [PurchaseKind.Hammer] = (3800, ServerItemType.Hammer),
        [PurchaseKind.MoreTurnLv1] = (900, ServerItemType.None),
        [PurchaseKind.MoreTurnLv2] = (1200, ServerItemType.None),
        [PurchaseKind.MoreTurnLv3] = (2000, ServerItemType.Eraser),
        [PurchaseKind.MoreTurnLv4] = (2800, ServerItemType.None),
        [PurchaseKind.MoreTurnLv5] = (3300, ServerItemType.None),
        [PurchaseKind.BatteryFull] = (900, ServerItemType.None),
    };

    public static bool Buy(Account account, PurchaseReq purchase)
    {
        if (!goods.TryGetValue(purchase.Kind, out var good) || !account.TryPay(ServerItemType.Coin, good.Price)) return false;
        account.Add(good.Piece, 1);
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
