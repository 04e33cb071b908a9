namespace Engine;

/// <summary>Being on or off: by the node's own flag and by those above it.</summary>
public sealed partial class SceneNode
{
    internal NameIndex.Entry? NameEntry { get; set; }
    internal SceneNode? NextOfName { get; set; }
    internal SceneNode? PreviousOfName { get; set; }

    /// <summary>Setting the present value does nothing.</summary>
    public void SetActive(bool on)
    {
        if (ActiveSelf == on || IsDestroyed) return;
        ActiveSelf = on;
        Waking.Refresh(this);
    }

    internal bool ShouldBeActive => ActiveSelf && !Quitting.IsLastCall && scene is not null && !IsDestroyed && (parent is null || parent.ActiveInHierarchy);

    /// <summary>Only the flag; for nodes that are still being built.</summary>
    internal void SetActiveFlag(bool on) => ActiveSelf = on;

    /// <summary>Switches this node and those below that go with it, and lists their components in tree order.</summary>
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
