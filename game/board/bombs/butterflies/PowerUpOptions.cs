namespace Varnok;

/// <summary>Values that tune how butterflies fly.</summary>
[DevVariableGroup]
public static class PowerUpOptions
{
    /// <summary>The normal speed of a butterfly, in world units per second.</summary>
    public static float PlaneSpeed = 12;

    /// <summary>How fast a butterfly turns, in half turns per second.</summary>
    public static float PlaneAngleSpeed = 3;

    /// <summary>Seconds between the butterfly's appearance and its first movement.</summary>
    public static float PlaneSpawnDelay = 0.4f;

    public static bool NoCircularButterfly;

    /// <summary>Lets no butterfly fly a loop or a bow; all turn towards their target and fly in a curve to it.</summary>
    public static bool OnlySCurvedButterfly;
}
