namespace Varnok;

/// <summary>Shapes that cut a figure off.</summary>
public static class ClippingType
{
    /// <summary>Leaves what is above the hips.</summary>
    public const string UPPER_PELVIS_CLIPPING = "upper-pelvis-clipping";

    public static bool IsValidType(string? type) => type == UPPER_PELVIS_CLIPPING;
}
