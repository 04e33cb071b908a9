namespace Varnok;

/// <summary>What boosters and tools cost in coins, and when the player meets them.</summary>
[DevVariableGroup]
public static class BoosterOptions
{
    // The three boosters that are chosen before a stage.
    public static int Booster1Price = CoinPrices.Of(PurchaseKind.BoosterRocketAndButterfly);
    public static int Booster2Price = CoinPrices.Of(PurchaseKind.BoosterCube);
    public static int Booster3Price = CoinPrices.Of(PurchaseKind.BoosterBomb);

    public static int EraserPrice = CoinPrices.Of(PurchaseKind.Eraser);
    public static int ScissorPrice = CoinPrices.Of(PurchaseKind.Scissor);
    public static int HammerPrice = CoinPrices.Of(PurchaseKind.Hammer);

    /// <summary>Turns between two cubes of the <see cref="CubeBooster"/>.</summary>
    public static int CubeBoosterSpawnInterval = 7;

    // The stage from which a tool is unlocked.
    public static int EraserUnlockLevel = 7;
    public static int ScissorsUnlockLevel = 17;
    public static int HammerUnlockLevel = 21;
}
