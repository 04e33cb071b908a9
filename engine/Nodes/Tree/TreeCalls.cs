/*
 * Works in two steps: Collect walks the tree and gathers the components that want the callback,
 * then Call runs it on them. Because the list is complete before any script runs, a callback may
 * change components or children without disturbing the walk.
 */
namespace Engine;

/// <summary>Tells components that the tree around them changes. Caches above a moved node depend on it, so all below hear of it too.</summary>
internal static class TreeCalls
{
    /// <summary>
    /// A stack of lists, because a callback that changes the tree enters Call again and needs a
    /// list other than the one being read.
    /// </summary>
    static readonly Stack<List<Component>> spare = new();

    public static void BeforeParentChange(SceneNode node) => Call(node, true, Callbacks.BeforeParentChange);
    public static void ParentChanged(SceneNode node) => Call(node, true, Callbacks.ParentChanged);
    public static void ChildrenChanged(SceneNode node) => Call(node, false, Callbacks.ChildrenChanged);

    static void Call(SceneNode node, bool below, Callbacks callback)
    {
        var met = spare.TryPop(out var list) ? list : [];
        Collect(node, below, callback, met);
        // Whether a script is woken is checked just before its turn, not when it was collected.
        foreach (var component in met)
            if (component is ScriptComponent { IsWoken: true } script && script.Kind.Has(callback))
                try
                {
                    if (callback == Callbacks.BeforeParentChange) script.OnBeforeParentChange();
                    else if (callback == Callbacks.ParentChanged) script.OnParentChanged();
                    else script.OnChildrenChanged();
                }
                catch (Exception exception)
                {
                    // Caught for each script, so that one failure does not keep the rest from
                    // hearing.
                    EngineConsole.Exception(exception);
                }
        met.Clear();
        spare.Push(met);
    }

    static void Collect(SceneNode node, bool below, Callbacks callback, List<Component> met)
    {
        foreach (var component in node.Components)
        {
            // Runs for every component met, listening or not, and before the first
            // OnParentChanged.
            if (callback == Callbacks.ParentChanged) component.ParentsChanged();
            if (component.Kind.Has(callback)) met.Add(component);
        }
        if (!below || node.ChildCount == 0) return;
        foreach (var child in node.ChildList) Collect(child, true, callback, met);
    }
}
