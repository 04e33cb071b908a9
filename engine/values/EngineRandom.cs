namespace Engine;

/// <summary>The shared source of random numbers. The same seed gives the same play.</summary>
public static class EngineRandom
{
    static RandomSource shared = new((uint)Environment.TickCount), looks = new((uint)Environment.TickCount * 7);

    /// <summary>The source for particles, shakes and other looks. Drawing from it never changes how a play goes.</summary>
    public static RandomSource ForLooks => looks;

    public static float Value => shared.Value;
    public static Vector3 InsideUnitSphere => shared.InsideUnitSphere;

    public static void Seed(uint seed) => (shared, looks) = (new(seed), new(seed * 2654435761 + 1));

    /// <summary>A number from min up to, but without, max.</summary>
    public static int Range(int min, int max) => shared.Range(min, max);

    /// <summary>A number from min to max, both included.</summary>
    public static float Range(float min, float max) => shared.Range(min, max);
}
