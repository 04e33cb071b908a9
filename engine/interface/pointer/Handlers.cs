namespace Engine;

/// <summary>Sends an event to the components that listen for its kind.</summary>
internal static class Handlers
{
    /// <summary>The nearest node that listens for a kind of event, from the hit one upwards; null when none does.</summary>
    public static SceneNode? Nearest<T>(SceneNode? hit) where T : class
    {
        for (var node = hit; node is not null; node = node.ParentNode)
            if (Has<T>(node))
                return node;
        return null;
    }

    public static bool Has<T>(SceneNode node) where T : class
    {
        foreach (var component in node.Components)
            if (component is T && LayoutUtility.IsOn(component))
                return true;
        return false;
    }

    /// <summary>Sends the event to all listeners on a node, in the order of its components; a sleeping node gets none.</summary>
    public static void Call<T, TEvent>(SceneNode? node, TEvent e, Action<T, TEvent> call) where T : class where TEvent : UIEvent
    {
        if (!node || !node!.ActiveInHierarchy) return;
        for (var i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is T listener && LayoutUtility.IsOn(node.Components[i]))
                Guard.Call(listener, e, call);
    }
}
