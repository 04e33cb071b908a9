namespace Engine;

// Takes nodes out of the tree when they are destroyed.
public sealed partial class SceneNode
{
    /// <summary>True once the node's components have been told that they are destroyed; from then on it can't be moved.</summary>
    internal bool IsGoing { get; set; }

    /// <summary>Disables all components of the tree, as OnDisable has to come before OnDestroy; the node's own flag stays.</summary>
    internal void SwitchOffForGood()
    {
        var own = ActiveSelf;
        ActiveSelf = false;
        Waking.Refresh(this);
        ActiveSelf = own;
    }

    internal void Leave()
    {
        var above = parent;
        Unlink();
        parent = null;
        if (above is { IsDestroyed: false, IsDoomed: false }) TreeCalls.ChildrenChanged(above);
    }

    /// <summary>Marks the node as destroyed and cuts its links, or one forgotten reference would keep a whole tree in memory.</summary>
    internal void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var component in components)
        {
            component.IsDestroyed = true;
            component.Release();
        }
        if (plainHandle is not null) plainHandle.IsDestroyed = true;
        parent = null;
        scene = null;
        children = null;
    }
}
