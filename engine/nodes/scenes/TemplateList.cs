namespace Engine;

/// <summary>Roots of loaded templates: nodes outside of every scene that never wake. Held weakly.</summary>
internal static class TemplateList
{
    static readonly List<WeakReference<SceneNode>> roots = [];

    public static void Add(SceneNode root) => roots.Add(new(root));

    public static void AddTo(List<SceneNode> found)
    {
        roots.RemoveAll(r => !r.TryGetTarget(out var root) || root.IsDestroyed);
        foreach (var reference in roots)
            if (reference.TryGetTarget(out var root))
                root.AddTree(found);
    }

    public static void Clear() => roots.Clear();
}
