namespace Varnok;

/// <summary>Has a picture or text drawn anew, unless it is missing or gone.</summary>
public static class GraphicEx
{
    public static void SetMaterialDirty(Graphic? graphic) => graphic.OrNull()?.SetMaterialDirty();
    public static void SetVerticesDirty(Graphic? graphic) => graphic.OrNull()?.SetVerticesDirty();
    public static void SetLayoutDirty(Graphic? graphic) => graphic.OrNull()?.SetLayoutDirty();
    public static void SetAllDirty(Graphic? graphic) => graphic.OrNull()?.SetAllDirty();
}
