namespace Engine;

/// <summary>Lists the roots of loaded templates, which are in no scene and never wake. Doesn't keep them in memory.</summary>
internal static class TemplateList
{
    static readonly List<WeakReference<SceneNode>> roots = [];

    public static void Add(SceneNode root)
    {
        if (roots.Count == roots.Capacity) ForgetLost();
        roots.Add(new(root));
    }

    public static void AddTo(List<SceneNode> found)
    {
        ForgetLost();
        foreach (var reference in roots)
            if (reference.TryGetTarget(out var root))
                root.AddTree(found);
    }

    public static void Clear() => roots.Clear();

    static void ForgetLost() => roots.RemoveAll(static reference => !reference.TryGetTarget(out var root) || root.IsDestroyed);
}
