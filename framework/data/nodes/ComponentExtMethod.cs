namespace Quorin;

/// <summary>What one does most with any component: switch its node, or look around from it.</summary>
public static class ComponentExtMethod
{
    /// <summary>The node's own flag. Nothing, or something destroyed, is left alone.</summary>
    public static void SetActive(this Component? comp, bool value)
    {
        if (comp) comp.Node.SetActive(value);
    }

    /// <summary>The node's own flag, whatever is above it.</summary>
    public static bool GetActiveSelf(this Component comp) => comp.Node.ActiveSelf;

    /// <summary>Gives the new value.</summary>
    public static bool ToggleActive(this Component comp) => comp.Node.ToggleActive();

    /// <summary>None outside of the interface.</summary>
    public static RectTransform? RectTransform(this Component comp) => comp.Transform as RectTransform;

    /// <summary>The nearest one above the component's own node; the search stops before <paramref name="searchTo"/>.</summary>
    public static T? FindUpward<T>(this Component me, Transform? searchTo = null) where T : class
    {
        for (var tr = me.Transform.Parent; tr != null && tr != searchTo; tr = tr.Parent)
            if (tr.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    public static T GetOrAddComponent<T>(this Component me) where T : Component => me.Node.GetOrAddComponent<T>();
}
