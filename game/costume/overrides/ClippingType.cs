namespace Varnok;

/// <summary>The names of shapes that cut off a part of a character.</summary>
public static class ClippingType
{
    /// <summary>Shows only what is above the hips.</summary>
    public const string UPPER_PELVIS_CLIPPING = "upper-pelvis-clipping";

    public static bool IsValidType(string? type) => type == UPPER_PELVIS_CLIPPING;
}
