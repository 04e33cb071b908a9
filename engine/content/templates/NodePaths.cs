namespace Engine;

/// <summary>Finds nodes by path in the tree of one file. Each step may lead to any depth, nearest nodes first.</summary>
internal sealed class NodePaths(IReadOnlyList<SceneNode> roots, bool isScene)
{
    /// <summary>
    /// Finds a node; null when there is none. "." is the root and "./A" stands below the given node. Any other path is sought below that
    /// node, then below each one above it, so that a widget finds its own parts though others in the file bear the same names.
    /// </summary>
    public SceneNode? Find(string path, SceneNode? own)
    {
        if (path == ".") return isScene ? own?.Transform.Root.Node : roots[0];
        if (path == "./") return own;
        if (path.StartsWith("./", StringComparison.Ordinal)) return own == null ? null : Below(own, path[2..]);
        for (var start = own; start is not null; start = start.Transform.Parent?.Node)
            if (Below(start, path) is { } found)
                return found;
        return isScene ? FromRoots(path) : Below(roots[0], path);
    }

    public static SceneNode? Below(SceneNode start, string path)
    {
        var place = start.Transform;
        foreach (var step in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            if (place.FindBelow(step) is not { } next) return null;
            place = next;
        }
        return place.Node;
    }

    public SceneNode? FromRoots(string path)
    {
        var slash = path.IndexOf('/');
        var first = slash < 0 ? path : path[..slash];
        var start = roots.FirstOrDefault(root => root.Name == first)
            ?? roots.Select(root => root.Transform.FindBelow(first)?.Node).FirstOrDefault(found => found is not null);
        return slash < 0 || start is null ? start : Below(start, path[(slash + 1)..]);
    }
}
