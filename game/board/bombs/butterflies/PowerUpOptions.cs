namespace Varnok;

/// <summary>How butterflies fly.</summary>
[DevVariableGroup]
public static class PowerUpOptions
{
    /// <summary>World units a second.</summary>
    public static float PlaneSpeed = 12;

    /// <summary>Half turns a second.</summary>
    public static float PlaneAngleSpeed = 3;

    /// <summary>Seconds from the take-off to the first movement.</summary>
    public static float PlaneSpawnDelay = 0.4f;

    public static bool NoCircularButterfly;

    /// <summary>Every butterfly turns towards its target and swings in; none loops or bows.</summary>
    public static bool OnlySCurvedButterfly;
}
