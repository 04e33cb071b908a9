namespace Quorin;

/// <summary>Switches the node of a component, and finds what is above it.</summary>
public static class ComponentExtMethod
{
    /// <summary>Switches the component's node on or off. Does nothing for null or a destroyed component.</summary>
    public static void SetActive(this Component? comp, bool value)
    {
        if (comp) comp.Node.SetActive(value);
    }

    /// <summary>Whether the node itself is on, even if one above it is off.</summary>
    public static bool GetActiveSelf(this Component comp) => comp.Node.ActiveSelf;

    /// <summary>Switches the node on or off, and returns the new state.</summary>
    public static bool ToggleActive(this Component comp) => comp.Node.ToggleActive();

    /// <summary>The node's rectangle; null when the node is not part of the user interface.</summary>
    public static RectTransform? RectTransform(this Component comp) => comp.Transform as RectTransform;

    /// <summary>The nearest such component above this one's node, or null. The search ends before <paramref name="searchTo"/>.</summary>
    public static T? FindUpward<T>(this Component me, Transform? searchTo = null) where T : class
    {
        for (var tr = me.Transform.Parent; tr != null && tr != searchTo; tr = tr.Parent)
            if (tr.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    public static T GetOrAddComponent<T>(this Component me) where T : Component => me.Node.GetOrAddComponent<T>();
}
