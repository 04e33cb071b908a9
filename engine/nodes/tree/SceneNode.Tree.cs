namespace Engine;

// Keeps the tree: parents, children and their order.
public sealed partial class SceneNode
{
    static readonly Queue<SceneNode> toSearch = new();

    SceneNode? parent;
    List<SceneNode>? children;
    Scene? scene;
    int siblingIndex;

    /// <summary>Goes up whenever a node comes, goes, is switched, or gets another parent or place among its siblings.</summary>
    internal static int TreeChanges { get; private set; }

    internal SceneNode? ParentNode => parent;
    internal SceneNode RootNode => parent is null ? this : parent.RootNode;
    internal int ChildCount => children?.Count ?? 0;
    internal List<SceneNode> ChildList => children ??= [];
    internal int SiblingIndex => siblingIndex;
    internal bool IsInScene => scene is not null;

    List<SceneNode>? Siblings => parent is null ? scene?.Roots : parent.ChildList;

    internal bool IsBelow(SceneNode other)
    {
        for (var node = this; node is not null; node = node.parent)
            if (ReferenceEquals(node, other))
                return true;
        return false;
    }

    internal SceneNode? FindBelow(ReadOnlySpan<char> name)
    {
        if (children is null) return null;
        toSearch.Clear();
        toSearch.Enqueue(this);
        while (toSearch.TryDequeue(out var node))
        {
            if (node.children is null) continue;
            foreach (var child in node.children)
            {
                if (name.SequenceEqual(child.name))
                {
                    toSearch.Clear();
                    return child;
                }
                if (child.children is not null) toSearch.Enqueue(child);
            }
        }
        return null;
    }

    /// <summary>Whether this node comes before another one: roots first, then as the tree is read from top to bottom.</summary>
    internal bool IsBefore(SceneNode other)
    {
        if (parent is null != other.parent is null) return parent is null;
        var (a, b) = (this, other);
        var (depthA, depthB) = (a.Depth, b.Depth);
        for (var i = depthA; i > depthB; i--) a = a.parent!;
        for (var i = depthB; i > depthA; i--) b = b.parent!;
        if (ReferenceEquals(a, b)) return depthA < depthB;
        while (!ReferenceEquals(a.parent, b.parent)) (a, b) = (a.parent!, b.parent!);
        return ReferenceEquals(a.scene, b.scene) || a.parent is not null ? a.siblingIndex < b.siblingIndex : SceneManager.IndexOf(a.scene) < SceneManager.IndexOf(b.scene);
    }

    int Depth
    {
        get
        {
            var depth = 0;
            for (var above = parent; above is not null; above = above.parent) depth++;
            return depth;
        }
    }

    internal void MoveTo(int index)
    {
        if (Siblings is not { } siblings) return;
        index = Math.Clamp(index, 0, siblings.Count - 1);
        if (index == siblingIndex) return;
        siblings.RemoveAt(siblingIndex);
        siblings.Insert(index, this);
        Renumber(siblings, Math.Min(index, siblingIndex));
        TreeChanges++;
        if (parent is not null) TreeCalls.ChildrenChanged(parent);
    }

    internal void SetParent(SceneNode? target, bool keepWorld)
    {
        if (ReferenceEquals(target, parent) && (target is not null || scene is not null)) return;
        if (IsDestroyed || IsGoing) return;
        if (target is not null && target.IsBelow(this))
        {
            EngineConsole.Error($"{name} can't go below {target.name}, which is itself or below it");
            return;
        }
        TreeCalls.BeforeParentChange(this);
        // Components that were told may have destroyed or moved either node.
        if (IsDestroyed || IsGoing || target is not null && (target.IsDestroyed || target.IsBelow(this))) return;
        // A node without a parent stays in its scene; one from outside of every scene enters the active one.
        Place(target, target is null ? scene ?? SceneManager.Active : target.scene, keepWorld);
    }

    /// <summary>Brings a node from outside of every scene into one, as a root, and wakes everything below it.</summary>
    internal void Enter(Scene target)
    {
        Link(null, target);
        Waking.Refresh(this);
    }

    /// <summary>Moves a root into another scene as it is, without telling its components.</summary>
    internal void ChangeScene(Scene target) => Link(null, target);

    /// <summary>Brings several trees into a scene together, so that all of them are there before the first component wakes.</summary>
    internal static void EnterTogether(List<SceneNode> roots, Scene target)
    {
        foreach (var root in roots) root.Link(null, target);
        Waking.Refresh(roots);
    }

    void Place(SceneNode? target, Scene? into, bool keepWorld)
    {
        var oldParent = parent;
        if (keepWorld)
        {
            var (position, rotation, scale) = (ToWorld.Translation, WorldRotation, WorldScale);
            Link(target, into);
            KeepPlace(position, rotation, scale);
        }
        else Link(target, into);
        if (rect is not null) MarkRect();
        TreeCalls.ParentChanged(this);
        if (oldParent is not null) TreeCalls.ChildrenChanged(oldParent);
        if (target is not null) TreeCalls.ChildrenChanged(target);
        Waking.Refresh(this);
    }

    void KeepPlace(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        SetRotation(rotation);
        var outer = parent?.WorldScale ?? Vector3.One;
        LocalScale = new(Ratio(scale.X, outer.X), Ratio(scale.Y, outer.Y), Ratio(scale.Z, outer.Z));
        SetPosition(position);

        static float Ratio(float inner, float outer) => outer == 0 ? inner : inner / outer;
    }

    void Link(SceneNode? target, Scene? into)
    {
        Unlink();
        parent = target;
        if (!ReferenceEquals(scene, into)) SetScene(into);
        if ((parent?.ChildList ?? scene?.Roots) is { } siblings)
        {
            siblingIndex = siblings.Count;
            siblings.Add(this);
        }
        MarkPlace();
    }

    void Unlink()
    {
        TreeChanges++;
        if (Siblings is not { } siblings) return;
        if (siblingIndex >= siblings.Count || !ReferenceEquals(siblings[siblingIndex], this)) return;
        siblings.RemoveAt(siblingIndex);
        Renumber(siblings, siblingIndex);
    }

    void SetScene(Scene? into)
    {
        scene = into;
        if (children is null) return;
        foreach (var child in children) child.SetScene(into);
    }

    static void Renumber(List<SceneNode> siblings, int from)
    {
        for (var i = from; i < siblings.Count; i++) siblings[i].siblingIndex = i;
    }
}
