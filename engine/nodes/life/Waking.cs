namespace Engine;

/// <summary>Wakes and disables components when nodes are switched on and off, by run order and then in tree order.</summary>
internal static class Waking
{
    static readonly Stack<List<Component>> spare = new();

    /// <summary>Switches a tree on or off, as its own flag and the nodes above it demand.</summary>
    public static void Refresh(SceneNode root)
    {
        var on = root.ShouldBeActive;
        // A node that is about to be destroyed is never woken again.
        if (on == root.ActiveInHierarchy || on && root.IsDoomed) return;
        var met = Take();
        root.Switch(on, met);
        Run(met, on);
    }

    /// <summary>Wakes several trees that entered together; all of them are there before the first component wakes.</summary>
    public static void Refresh(List<SceneNode> roots)
    {
        var met = Take();
        foreach (var root in roots)
            if (root.ShouldBeActive && !root.ActiveInHierarchy)
                root.Switch(on: true, met);
        Run(met, on: true);
    }

    public static void WakeAdded(Component component)
    {
        component.NodeSwitchedOn();
        (component as ScriptComponent)?.WakeUp();
    }

    static void Run(List<Component> met, bool on)
    {
        foreach (var component in met)
            if (on) component.NodeSwitchedOn();
            else component.NodeSwitchedOff();
        SortByRunOrder(met);
        foreach (var component in met)
        {
            if (component is not ScriptComponent script) continue;
            // An earlier callback may have switched the component's node again.
            if (on) script.WakeUp();
            else if (!script.Node.ActiveInHierarchy) script.Rest();
        }
        met.Clear();
        spare.Push(met);
    }

    static void SortByRunOrder(List<Component> met)
    {
        var needed = false;
        foreach (var component in met) needed |= component.Kind.Order != 0;
        if (!needed) return;
        var sorted = met.OrderBy(c => c.Kind.Order).ToArray();
        met.Clear();
        met.AddRange(sorted);
    }

    static List<Component> Take() => spare.TryPop(out var list) ? list : [];
}
