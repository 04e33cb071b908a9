namespace Engine;

/// <summary>The shared source of chance. The same seed gives the same play.</summary>
public static class EngineRandom
{
    static RandomSource shared = new((uint)Environment.TickCount), looks = new((uint)Environment.TickCount * 7);

    /// <summary>For particles, shakes and whatever only looks: drawing from it never changes a play.</summary>
    public static RandomSource ForLooks => looks;

    public static float Value => shared.Value;
    public static Vector3 InsideUnitSphere => shared.InsideUnitSphere;

    public static void Seed(uint seed) => (shared, looks) = (new(seed), new(seed * 2654435761 + 1));

    /// <summary>Without the upper bound.</summary>
    public static int Range(int min, int max) => shared.Range(min, max);

    /// <summary>With both ends.</summary>
    public static float Range(float min, float max) => shared.Range(min, max);
}
