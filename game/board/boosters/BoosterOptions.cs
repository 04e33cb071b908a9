namespace Varnok;

/// <summary>What boosters and tools cost in coins, and when the player meets them.</summary>
[DevVariableGroup]
public static class BoosterOptions
{
    // The three boosters that are chosen before a stage.
    public static int Booster1Price = 1300;
    public static int Booster2Price = 900;
    public static int Booster3Price = 1900;

    public static int EraserPrice = 1900;
    public static int ScissorPrice = 3800;
    public static int HammerPrice = 3800;

    /// <summary>Turns between two cubes of the <see cref="CubeBooster"/>.</summary>
    public static int CubeBoosterSpawnInterval = 7;

    // The stage from which a tool is unlocked.
    public static int EraserUnlockLevel = 7;
    public static int ScissorsUnlockLevel = 17;
    public static int HammerUnlockLevel = 21;
}
