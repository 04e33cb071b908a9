/*
 * Copies an asset through its CopyAsset, and a node or component by copying the node's whole tree.
 * Build makes the nodes and components and links each source to its copy through Twin; only then
 * does CarrySettings copy the values, when all twins exist. The links are temporary state on the
 * source, so Forget clears them even after an exception. PutInPlace comes last, so the copy enters
 * a scene or parent with its settings complete.
 */
namespace Engine;

/// <summary>Copies trees of nodes: first all nodes and components, then their settings; then the copy gets its place and wakes.</summary>
internal static class NodeCopier
{
    public static EngineObject Copy(EngineObject source, Transform? parent, bool keepWorld)
    {
        var node = source as SceneNode ?? (source as Component)?.Node;
        if (node is null)
        {
            var asset = source.CopyAsset();
            // Clears one flag and leaves the others: 52 (DontSave and KeepLoaded) becomes 20.
            asset.HideFlags &= ~HideFlags.KeepLoaded;
            return asset;
        }
        SceneNode copy;
        EngineObject result;
        try
        {
            copy = Build(node, null);
            // Build gives a transform no Twin, so it is taken from the copied node. Twin has to be
            // read before Forget runs.
            result = source is Transform ? copy.Transform : source.Twin!;
            CarrySettings(node);
        }
        finally
        {
            Forget(node);
        }
        copy.Name = node.Name + "(Clone)";
        PutInPlace(node, copy, parent ? parent.Node : null, keepWorld);
        return result;
    }

    static SceneNode Build(SceneNode source, SceneNode? parent)
    {
        var copy = new SceneNode(source.Name, source.RectData is not null, parent) { Tag = source.Tag, Layer = source.Layer };
        copy.SetActiveFlag(source.ActiveSelf);
        copy.CopyPlace(source);
        source.Twin = copy;
        for (var i = 1; i < source.Components.Count; i++)
        {
            var component = source.Components[i];
            if (!component.IsDoomed) component.Twin = copy.AddComponent(component.GetType());
        }
        if (source.ChildCount > 0)
            foreach (var child in source.ChildList)
                if (!child.IsDoomed)
                    Build(child, copy);
        return copy;
    }

    static void CarrySettings(SceneNode source)
    {
        // A doomed child was not built and has no Twin, so its branch ends here.
        if (source.Twin is null) return;
        for (var i = 1; i < source.Components.Count; i++)
            if (source.Components[i] is { Twin: { } twin } component)
                ValueCopy.Members(component, twin);
        if (source.ChildCount > 0)
            foreach (var child in source.ChildList) CarrySettings(child);
    }

    static void Forget(SceneNode source)
    {
        source.Twin = null;
        foreach (var component in source.Components) component.Twin = null;
        if (source.ChildCount > 0)
            foreach (var child in source.ChildList) Forget(child);
    }

    /// <summary>Puts the copy below its parent. Without one it becomes a root at the source's place and turn in the world.</summary>
    static void PutInPlace(SceneNode source, SceneNode copy, SceneNode? parent, bool keepWorld)
    {
        // A root's own place already is its world place. For a source at 1 below an unturned,
        // unscaled parent at 5, a copy without parent is set to 6, while one put below a new
        // parent without keepWorld keeps its local 1.
        if (source.ParentNode is not null && (parent is null || keepWorld))
        {
            copy.SetRotation(source.WorldRotation);
            copy.SetPosition(source.ToWorld.Translation);
        }
        if (parent is null) copy.Enter(SceneManager.Active);
        else copy.SetParent(parent, keepWorld);
    }
}
