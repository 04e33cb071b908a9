namespace Varnok;

/// <summary>How pieces reflect light, and a test light for those who draw reliefs.</summary>
[DevVariableGroup]
public static class NormalMapOptions
{
    /// <summary>Every piece shows the circling test light instead of the board's lights.</summary>
    public static bool MoveLightCircular;

    public static float SpecularColorR = 1, SpecularColorG = 1, SpecularColorB = 1;
    public static float SpecularIntensity = 0.9f;

    /// <summary>Of all lights: the greater, the smaller their glint.</summary>
    public static float SpecularShiness = 1.5f;
}
