namespace Engine;

/// <summary>The last steps of a node.</summary>
public sealed partial class SceneNode
{
    /// <summary>Its components were told that they are destroyed: it stays where it is until it is gone.</summary>
    internal bool IsGoing { get; set; }

    /// <summary>OnDisable comes before OnDestroy, for all in the tree.</summary>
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

    /// <summary>Links are cut so that one forgotten reference does not keep a whole tree in memory.</summary>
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
