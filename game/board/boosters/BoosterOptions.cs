namespace Varnok;

/// <summary>The prices of boosters and tools in coins, and the stages that unlock the tools.</summary>
[DevVariableGroup]
public static class BoosterOptions
{
    // Prices of the three boosters that players choose before a stage.
    public static int Booster1Price = CoinPrices.Of(PurchaseKind.BoosterRocketAndButterfly);
    public static int Booster2Price = CoinPrices.Of(PurchaseKind.BoosterCube);
    public static int Booster3Price = CoinPrices.Of(PurchaseKind.BoosterBomb);

    public static int EraserPrice = CoinPrices.Of(PurchaseKind.Eraser);
    public static int ScissorPrice = CoinPrices.Of(PurchaseKind.Scissor);
    public static int HammerPrice = CoinPrices.Of(PurchaseKind.Hammer);

    /// <summary>The number of turns between two cubes from the <see cref="CubeBooster"/>.</summary>
    public static int CubeBoosterSpawnInterval = 7;

    // The stages that unlock the tools.
    public static int EraserUnlockLevel = 7;
    public static int ScissorsUnlockLevel = 17;
    public static int HammerUnlockLevel = 21;
}
