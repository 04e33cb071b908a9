namespace Varnok;

/// <summary>Marks a picture or text to be drawn again; does nothing when it is null or destroyed.</summary>
public static class GraphicEx
{
    public static void SetMaterialDirty(Graphic? graphic) => graphic.OrNull()?.SetMaterialDirty();
    public static void SetVerticesDirty(Graphic? graphic) => graphic.OrNull()?.SetVerticesDirty();
    public static void SetLayoutDirty(Graphic? graphic) => graphic.OrNull()?.SetLayoutDirty();
    public static void SetAllDirty(Graphic? graphic) => graphic.OrNull()?.SetAllDirty();
}
