namespace Varnok.Protocol;

/// <summary>The price in coins of each kind of purchase. Dialogs show these prices, and the server charges them.</summary>
public static class CoinPrices
{
    static readonly Dictionary<PurchaseKind, int> prices = new()
    {
        [PurchaseKind.HeartFull] = 900,
        [PurchaseKind.BoosterRocketAndButterfly] = 1300,
        [PurchaseKind.BoosterBomb] = 1900,
        [PurchaseKind.BoosterCube] = 900,
        [PurchaseKind.Eraser] = 1900,
        [PurchaseKind.Scissor] = 3800,
        [PurchaseKind.Hammer] = 3800,
        [PurchaseKind.MoreTurnLv1] = 900,
        [PurchaseKind.MoreTurnLv2] = 1200,
        [PurchaseKind.MoreTurnLv3] = 2000,
        [PurchaseKind.MoreTurnLv4] = 2800,
        [PurchaseKind.MoreTurnLv5] = 3300,
        [PurchaseKind.BatteryFull] = 900,
    };

    public static int Of(PurchaseKind kind) => prices[kind];
}
