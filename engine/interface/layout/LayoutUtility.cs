namespace Engine;

/// <summary>Asks the components of a node which size they want, and lets layouts run again.</summary>
public static class LayoutUtility
{
    /// <summary>The preferred size of a node, never less than its minimum; axis 0 is the width, 1 the height.</summary>
    public static float Preferred(RectTransform rect, int axis, ILayoutItem? except = null) => axis == 0
        ? Math.Max(Ask(rect, static item => item.MinWidth, except), Ask(rect, static item => item.PreferredWidth, except))
        : Math.Max(Ask(rect, static item => item.MinHeight, except), Ask(rect, static item => item.PreferredHeight, except));

    public static float Min(RectTransform rect, int axis) =>
        axis == 0 ? Ask(rect, static item => item.MinWidth) : Ask(rect, static item => item.MinHeight);

    public static float Flexible(RectTransform rect, int axis) =>
        axis == 0 ? Ask(rect, static item => item.FlexibleWidth) : Ask(rect, static item => item.FlexibleHeight);

    /// <summary>Marks the layouts that this rectangle takes part in, so that they run before the next picture.</summary>
    public static void MarkDirty(RectTransform rect)
    {
        if (!rect || !rect.Node.ActiveInHierarchy) return;
        var root = rect.Node;
        while (root.ParentNode is { } above && DependsOnChildren(above)) root = above;
        if (HasDriver(root)) CanvasUpdates.MarkLayout(root);
    }

    /// <summary>Runs the layouts of this rectangle, and of all below it, at once.</summary>
    public static void RebuildNow(RectTransform rect)
    {
        if (!rect) return;
        CanvasUpdates.ForgetLayout(rect.Node);
        LayoutPass.Run(rect.Node);
    }

    internal static bool IsOn(Component part) => part is not ScriptComponent script || script.IsActiveAndEnabled;

    internal static bool IsIgnored(SceneNode node)
    {
        foreach (var component in node.Components)
            if (component is LayoutElement { IgnoreLayout: true, Enabled: true })
                return true;
        return false;
    }

    /// <summary>Asks the components on a node for a value. The highest priority that gives one wins, among equals the largest.</summary>
    static float Ask(RectTransform rect, Func<ILayoutItem, float> value, ILayoutItem? except = null)
    {
        if (!rect) return 0;
        var (best, priority) = (0f, int.MinValue);
        var components = rect.Node.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutItem item || ReferenceEquals(item, except) || !IsOn(components[i]) || item.LayoutPriority < priority) continue;
            var answer = value(item);
            if (answer < 0) continue;
            best = item.LayoutPriority > priority ? answer : Math.Max(best, answer);
            priority = item.LayoutPriority;
        }
        return best;
    }

    /// <summary>Whether a node's size depends on its children, as a layout's does, but not that of a picture or text.</summary>
    static bool DependsOnChildren(SceneNode node)
    {
        foreach (var component in node.Components)
            if (component is ILayoutItem and not (Graphic or LayoutElement) && IsOn(component))
                return true;
        return false;
    }

    static bool HasDriver(SceneNode node)
    {
        foreach (var component in node.Components)
            if (component is ILayoutDriver && IsOn(component))
                return true;
        return false;
    }
}
