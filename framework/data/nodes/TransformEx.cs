namespace Quorin;

/// <summary>Creates and finds transforms by their path in the scenes.</summary>
public static class TransformEx
{
    /// <summary>At the top of the scene when the path is empty or, with a warning, leads nowhere.</summary>
    public static Transform Create(string name, string? path) => SceneNodeEx.Create(name, FindParent(path, "TransformEx"), false).Transform;

    /// <summary>The new node stands at the parent's origin.</summary>
    public static Transform Create(string name, Transform? parentTr) => SceneNodeEx.Create(name, parentTr, false).Transform;

    public static Transform Create(string name, SceneNode? parentObj) => Create(name, parentObj.OrNull()?.Transform);

    /// <summary>
    /// The first name is that of any active node of the loaded scenes; each further one lies at any depth below the one
    /// before, and may be switched off.
    /// </summary>
    public static Transform? Find(string path)
    {
        if (!path.Contains('/')) return SceneNode.Find(path)?.Transform;
        Transform? reached = null;
        foreach (var range in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan(range);
            if (name.IsEmpty) continue;
            reached = reached == null ? SceneNode.Find(name)?.Transform : reached.FindBelow(name);
            if (reached == null) return null;
        }
        return reached;
    }

    /// <summary>The same for a path that is cut into its names.</summary>
    public static Transform? Find(string[]? pathTokens) => pathTokens is { Length: > 0 } ? Find(string.Join('/', pathTokens)) : null;

    /// <summary>It leaves its parent at once and is destroyed at the end of the frame.</summary>
    public static void Destroy(Transform tr) => SceneNodeEx.Destroy(tr.Node);

    internal static Transform? FindParent(string? path, string caller)
    {
        if (path.IsNullOrEmpty()) return null;
        if (Find(path) is { } parent) return parent;
        EngineConsole.Warning($"{caller}.Create(): Can't find parent: {path}");
        return null;
    }
}
