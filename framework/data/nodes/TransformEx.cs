namespace Quorin;

/// <summary>Creates and finds transforms by their path in the scenes.</summary>
public static class TransformEx
{
    /// <summary>Creates a node below a path. It goes to the top of the scene if that is empty or, with a warning, can't be found.</summary>
    public static Transform Create(string name, string? path) => SceneNodeEx.Create(name, FindParent(path, "TransformEx"), false).Transform;

    /// <summary>Creates a node below a parent, at the parent's origin.</summary>
    public static Transform Create(string name, Transform? parentTr) => SceneNodeEx.Create(name, parentTr, false).Transform;

    public static Transform Create(string name, SceneNode? parentObj) => Create(name, parentObj.OrNull()?.Transform);

    /// <summary>
    /// Finds a node by path. The first name can be any active node of the loaded scenes. Each further one can be at any depth below the one
    /// before it, and may be switched off.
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

    /// <summary>Finds a node by the names of its path.</summary>
    public static Transform? Find(string[]? pathTokens) => pathTokens is { Length: > 0 } ? Find(string.Join('/', pathTokens)) : null;

    /// <summary>Removes a node from its parent at once, and destroys it at the end of the frame.</summary>
    public static void Destroy(Transform tr) => SceneNodeEx.Destroy(tr.Node);

    internal static Transform? FindParent(string? path, string caller)
    {
        if (path.IsNullOrEmpty()) return null;
        if (Find(path) is { } parent) return parent;
        EngineConsole.Warning($"{caller}.Create(): Can't find parent: {path}");
        return null;
    }
}
