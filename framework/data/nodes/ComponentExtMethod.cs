namespace Quorin;

public static class ComponentExtMethod
{
    /// <summary>The nearest one above the component's own node; the search stops before <paramref name="searchTo"/>.</summary>
    public static T? FindUpward<T>(this Component me, Transform? searchTo = null) where T : class
    {
        for (var tr = me.Transform.Parent; tr != null && tr != searchTo; tr = tr.Parent)
            if (tr.GetComponent<T>() is { } found)
                return found;
        return null;
    }
}
