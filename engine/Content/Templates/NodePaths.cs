namespace Engine;

/// <summary>Finds nodes inside the tree of one file: each step at any depth below the one before, nearest first, sleeping nodes too.</summary>
internal sealed class NodePaths(IReadOnlyList<SceneNode> roots, bool isScene)
{
    /// <summary>"." is the root, "./A" starts at the given node, anything else below the root; in a scene at its roots.</summary>
    public SceneNode? Find(string path, SceneNode? own)
    {
        if (path == ".") return isScene ? RootOf(own) : roots[0];
        if (path == "./") return own;
        if (path.StartsWith("./", StringComparison.Ordinal)) return own == null ? null : Below(own, path[2..]);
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

    static SceneNode? RootOf(SceneNode? node)
    {
        var place = node?.Transform;
        while (place?.Parent is { } parent) place = parent;
        return place?.Node;
    }
}
