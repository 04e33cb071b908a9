namespace Quorin;

/// <summary>
/// Finds nodes below, beside and above a node. Names have to match exactly. The nearest level comes first, and nodes that are switched off
/// are found, too. If nothing is found, the result is null, without any error.
/// </summary>
/// <remarks>
/// Each step of a path may skip levels: "Panel/Text" is the first "Text" at any depth below the first "Panel". A search never turns back:
/// if that "Panel" has no "Text", a second one is not tried.
/// </remarks>
public static partial class TransformExtMethod
{
    public static Transform? FindChildByName(this Transform parent, string name) => parent.FindBelow(name);
    public static T? FindChildByName<T>(this Transform parent, string name) where T : class => parent.FindBelow(name)?.GetComponent<T>();
    public static Component? FindChildByName(this Transform parent, Type type, string name) => parent.FindBelow(name)?.GetComponent(type);

    /// <summary>Finds a node by path. The path "./" means this node itself.</summary>
    public static Transform? FindChildByPath(this Transform parent, string path) =>
        path.Contains('/') ? Walk(parent, path, isExact: false) : parent.FindBelow(path);

    public static T? FindChildByPath<T>(this Transform parent, string path) where T : class => parent.FindChildByPath(path)?.GetComponent<T>();
    public static Component? FindChildByPath(this Transform parent, Type type, string path) => parent.FindChildByPath(path)?.GetComponent(type);

    /// <summary>Finds a node by a path whose steps go down one level each. However, a single name is found at any depth.</summary>
    public static Transform? FindChildByExactPath(this Transform parent, string path) =>
        path.Contains('/') ? Walk(parent, path, isExact: true) : parent.FindBelow(path);

    public static T? FindChildByExactPath<T>(this Transform parent, string path) where T : class => parent.FindChildByExactPath(path)?.GetComponent<T>();

    /// <summary>Finds a node by the beginning of its name. A recursive search looks below each child before the next one.</summary>
    public static Transform? FindChildByNamePrefix(this Transform parent, string prefix, bool recursive)
    {
        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.GetChild(i);
            if (child.Name.StartsWith(prefix, StringComparison.Ordinal)) return child;
            if (recursive && child.FindChildByNamePrefix(prefix, true) is { } found) return found;
        }
        return null;
    }

    /// <summary>The components of this type on all nodes below, in the order of the tree.</summary>
    public static List<T> FindChilds<T>(this Transform parent) where T : class
    {
        var found = new List<T>();
        parent.FindChilds(found);
        return found;
    }

    /// <summary>Adds the components of this type on all nodes below to a list.</summary>
    public static void FindChilds<T>(this Transform parent, List<T> found) where T : class
    {
        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.GetChild(i);
            if (child.GetComponent<T>() is { } component) found.Add(component);
            child.FindChilds(found);
        }
    }

    /// <summary>The component of this type on the node itself or, if there is none, on the first node below that has one.</summary>
    public static T? FindDownward<T>(this Transform tr) where T : class
    {
        if (tr.GetComponent<T>() is { } own) return own;
        for (var i = 0; i < tr.ChildCount; i++)
            if (tr.GetChild(i).FindDownward<T>() is { } found)
                return found;
        return null;
    }

    public static T? FindInterfaceComponent<T>(this Transform tr) where T : class => tr.GetComponent<T>();

    /// <summary>The nearest component of this type on a node above. The node itself does not count.</summary>
    public static T? FindInterfaceComponentUpward<T>(this Transform tr) where T : class => tr.FindUpward<T>();

    /// <summary>The topmost node above this one, which may be this one itself.</summary>
    public static Transform FindRoot(this Transform child) => child.Root;

    /// <summary>Whether a node is above this one. A node is not its own ancestor.</summary>
    public static bool IsAncestor(this Transform tr, Transform ancestor) => tr != ancestor && tr.IsChildOf(ancestor);

    /// <summary>The names from the root down to the node, joined by "/".</summary>
    public static string GetFullName(this Transform tr) => tr.Parent is { } parent ? parent.GetFullName() + "/" + tr.Name : tr.Name;

    /// <summary>Follows a path. Null when that leads nowhere or has no names, such as "/".</summary>
    static Transform? Walk(Transform start, ReadOnlySpan<char> path, bool isExact)
    {
        Transform? reached = null;
        foreach (var range in path.Split('/'))
        {
            var step = path[range];
            if (step.IsEmpty) continue;
            reached ??= start;
            if (step is ".") continue;
            reached = isExact ? FindDirectChild(reached, step) : reached.FindBelow(step);
            if (reached == null) return null;
        }
        return reached;
    }

    static Transform? FindDirectChild(Transform parent, ReadOnlySpan<char> name)
    {
        for (var i = 0; i < parent.ChildCount; i++)
            if (name.SequenceEqual(parent.GetChild(i).Name))
                return parent.GetChild(i);
        return null;
    }
}
