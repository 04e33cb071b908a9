namespace Quorin;

/// <summary>Creates, finds, moves and destroys nodes by path. Paths are those of <see cref="TransformEx.Find(string)"/>.</summary>
public static class SceneNodeEx
{
    static readonly List<SceneNode> roots = [];

    /// <summary>Creates a node below a path. It goes to the top of the scene if that is empty or, with a warning, can't be found.</summary>
    public static SceneNode Create(string name, string? path, bool reserveWorldPos = false) =>
        Create(name, TransformEx.FindParent(path, "SceneNodeEx"), reserveWorldPos);

    public static SceneNode Create(string name, string[]? pathToken, bool reserveWorldPos = false) =>
        Create(name, string.Join('/', pathToken ?? []), reserveWorldPos);

    public static SceneNode Create(string name, SceneNode? parentObj, bool reserveWorldPos = false) =>
        Create(name, parentObj.OrNull()?.Transform, reserveWorldPos);

    public static SceneNode Create(string name, Transform? parentTr, bool reserveWorldPos = false)
    {
        var node = new SceneNode(name);
        if (parentTr != null) node.Transform.SetParent(parentTr, reserveWorldPos);
        return node;
    }

    public static SceneNode? Find(string path) => TransformEx.Find(path)?.Node;
    public static SceneNode? Find(string[]? pathTokens) => TransformEx.Find(pathTokens)?.Node;

    public static T? Find<T>(string path) where T : class => TransformEx.Find(path)?.GetComponent<T>();

    public static T? FindInterfaceComponent<T>(SceneNode obj) where T : class => obj.GetComponent<T>();

    public static List<SceneNode> GetRootSceneNodes()
    {
        var found = new List<SceneNode>();
        GetRootSceneNodes(found);
        return found;
    }

    /// <summary>Finds all root nodes, even those that are switched off or hidden, and those of loaded templates.</summary>
    public static void GetRootSceneNodes(List<SceneNode> results)
    {
        SceneNode.AllInMemory(results);
        results.RemoveAll(node => node.Transform.Parent != null);
    }

    /// <summary>Finds a node by name, even one that is switched off or in a loaded template. Slow, so only for tools.</summary>
    public static SceneNode? SearchByName(string name)
    {
        GetRootSceneNodes(roots);
        foreach (var root in roots)
        {
            if (root.Name == name) return root;
            if (root.FindChildByName(name) is { } found) return found;
        }
        return null;
    }

    /// <summary>Finds a node by path. The first name is found like in <see cref="SearchByName"/>, the others below it.</summary>
    public static SceneNode? SearchByPath(string path)
    {
        var names = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (names.Length == 0) return null;
        var reached = SearchByName(names[0])?.Transform;
        for (var i = 1; i < names.Length && reached != null; i++) reached = reached.FindBelow(names[i]);
        return reached?.Node;
    }

    /// <summary>Moves a node below a parent, where it keeps its local values. Returns the parent, or null if there is none.</summary>
    public static SceneNode? AttachChild(string parentPath, Transform child)
    {
        if (TransformEx.Find(parentPath) is { } parent)
        {
            child.SetParent(parent, false);
            return parent.Node;
        }
        EngineConsole.Error("SceneNodeEx.AttachChild(): Can't fine the parent: " + parentPath);
        return null;
    }

    public static SceneNode? AttachChild(string parentPath, SceneNode child) => AttachChild(parentPath, child.Transform);

    /// <summary>Removes a node from its parent at once, and destroys it at the end of the frame.</summary>
    public static void Destroy(SceneNode obj)
    {
        // Otherwise a node that was asleep below an inactive parent would wake up before it is destroyed.
        if (!obj.ActiveInHierarchy) obj.SetActive(false);
        obj.Transform.SetParent(null, true);
        EngineObject.Destroy(obj);
    }

    /// <summary>Moves a node below another one. Returns the node, even if there is no such parent and it stays where it is.</summary>
    public static SceneNode? MoveTo(string childPath, string parentPath, bool worldPositionStay)
    {
        if (TransformEx.Find(childPath) is { } child)
        {
            child.SetParent(parentPath, worldPositionStay);
            return child.Node;
        }
        EngineConsole.Error("SceneNodeEx.MoveTo(): No such SceneNode: " + childPath);
        return null;
    }
}
