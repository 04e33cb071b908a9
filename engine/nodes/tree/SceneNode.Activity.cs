namespace Engine;

// Switches nodes on and off. A node is active when it and all nodes above it are switched on.
public sealed partial class SceneNode
{
    internal NameIndex.Entry? NameEntry { get; set; }
    internal SceneNode? NextOfName { get; set; }
    internal SceneNode? PreviousOfName { get; set; }

    /// <summary>Switches the node on or off; does nothing when it already is.</summary>
    public void SetActive(bool on)
    {
        if (ActiveSelf == on || IsDestroyed) return;
        ActiveSelf = on;
        Waking.Refresh(this);
    }

    internal bool ShouldBeActive => ActiveSelf && !Quitting.IsLastCall && scene is not null && !IsDestroyed && (parent is null || parent.ActiveInHierarchy);

    /// <summary>Sets the flag without waking or disabling anything, for nodes that are still being built.</summary>
    internal void SetActiveFlag(bool on) => ActiveSelf = on;

    /// <summary>Switches this node and the nodes below that depend on it, and lists all their components in tree order.</summary>
    internal void Switch(bool on, List<Component> met)
    {
        TreeChanges++;
        ActiveInHierarchy = on;
        if (on) NameIndex.Add(this);
        else NameIndex.Remove(this);
        met.AddRange(components);
        if (children is null) return;
        foreach (var child in children)
            if (on ? child.ActiveSelf : child.ActiveInHierarchy)
                child.Switch(on, met);
    }
}
