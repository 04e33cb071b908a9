namespace Quorin;

/// <summary>Material and draw order of one renderer or of all in a tree.</summary>
public static class RendererEx
{
    /// <summary>As the renderer's own material.</summary>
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

    /// <summary>The layer of sorting, not that of the node.</summary>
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
    /// <summary>What lies deeper in the world is drawn earlier or later, by the sign of the multiplier.</summary>
    public static void SetOrderFromZ(this Renderer renderer, float multiplier) => renderer.SortingOrder = (int)(renderer.Transform.Position.Z * multiplier);
}
