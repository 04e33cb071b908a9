namespace Quorin;

/// <summary>Sets the material and the draw order of one renderer or of all in a tree.</summary>
public static class RendererEx
{
    /// <summary>Sets the renderer's material. The engine makes no difference between this and <see cref="SetSharedMaterial"/>.</summary>
    public static void SetMaterial(Transform tr, Material mat)
    {
        if (Find(tr, "SetMaterial") is { } renderer) renderer.Material = mat;
    }

    public static void SetSharedMaterial(Transform tr, Material mat)
    {
        if (Find(tr, "SetSharedMaterial") is { } renderer) renderer.SharedMaterial = mat;
    }

    public static void SetSharedMaterialRecursive(Transform tr, Material mat) => ForEach(tr, mat, static (renderer, mat) => renderer.SharedMaterial = mat);
    public static void SetOrderRecursive(Transform tr, int order) => ForEach(tr, order, static (renderer, order) => renderer.SortingOrder = order);

    /// <summary>Sets the sorting layer, which has nothing to do with the layer of the node.</summary>
    public static void SetLayerRecursive(Transform tr, string layerName) => ForEach(tr, layerName, static (renderer, layer) => renderer.SortingLayerName = layer);

    public static void SetOrderFromZ(Transform tr, float multiplier) => tr.GetComponent<Renderer>()?.SetOrderFromZ(multiplier);
    public static void SetOrderFromZRecursive(Transform tr, float multiplier) => ForEach(tr, multiplier, RendererExtMethod.SetOrderFromZ);

    static Renderer? Find(Transform tr, string operation)
    {
        if (tr.GetComponent<Renderer>() is { } renderer) return renderer;
        EngineConsole.Error($"RendererEx.{operation}(): No Renderer Component: {tr.GetFullName()}");
        return null;
    }

    static void ForEach<T>(Transform tr, T value, Action<Renderer, T> action)
    {
        if (tr.GetComponent<Renderer>() is { } renderer) action(renderer, value);
        for (var i = 0; i < tr.ChildCount; i++) ForEach(tr.GetChild(i), value, action);
    }
}

public static class RendererExtMethod
{
    /// <summary>Sets the draw order by depth. The sign of the multiplier decides whether distant things are drawn first or last.</summary>
    public static void SetOrderFromZ(this Renderer renderer, float multiplier) => renderer.SortingOrder = (int)(renderer.Transform.Position.Z * multiplier);
}
