namespace Engine;

/// <summary>Tells components that the tree around them changes; below a moved node all of them, as they may depend on it.</summary>
internal static class TreeCalls
{
    static readonly Stack<List<Component>> spare = new();

    public static void BeforeParentChange(SceneNode node) =>
        Call(node, below: true, Callbacks.BeforeParentChange, static c => c.OnBeforeParentChange());

    public static void ParentChanged(SceneNode node) => Call(node, below: true, Callbacks.ParentChanged, static c => c.OnParentChanged());

    public static void ChildrenChanged(SceneNode node) =>
        Call(node, below: false, Callbacks.ChildrenChanged, static c => c.OnChildrenChanged());

    static void Call(SceneNode node, bool below, Callbacks callback, Action<ScriptComponent> call)
    {
        // The components are listed before the first call, as calls may change the tree again.
        var met = spare.TryPop(out var list) ? list : [];
        Collect(node, below, met);
        if (callback == Callbacks.ParentChanged)
            foreach (var component in met)
                component.ParentsChanged();
        foreach (var component in met)
            if (component is ScriptComponent { IsWoken: true } script && script.Kind.Has(callback))
                Guard.Call(script, call);
        met.Clear();
        spare.Push(met);
    }

    static void Collect(SceneNode node, bool below, List<Component> met)
    {
        met.AddRange(node.Components);
        if (!below || node.ChildCount == 0) return;
        foreach (var child in node.ChildList) Collect(child, below: true, met);
    }
}
