namespace Varnok;

/// <summary>Values for how pieces reflect light, and a test light for those who draw relief pictures.</summary>
[DevVariableGroup]
public static class NormalMapOptions
{
    /// <summary>Whether every piece shows the circling test light instead of the lights on the board.</summary>
    public static bool MoveLightCircular;

    public static float SpecularColorR = 1, SpecularColorG = 1, SpecularColorB = 1;
    public static float SpecularIntensity = 0.9f;

    /// <summary>The shininess of the pieces: the greater it is, the smaller the spots of light.</summary>
    public static float SpecularShiness = 1.5f;
}
