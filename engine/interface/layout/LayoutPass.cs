/*
 * Calculates and places widths before it turns to heights, so that a height can follow from a
 * width already set. On each axis, Calculate lets layout items work out their sizes, children
 * before parents, and Place then lets layout drivers set lengths and positions, parents before
 * children. Switched-off components are skipped in both.
 */
namespace Engine;

/// <summary>Runs the layouts of a part of the tree, first for widths, then for heights: sizes from the leaves up, places down.</summary>
internal static class LayoutPass
{
    public static void Run(SceneNode root)
    {
        if (!root || !root.ActiveInHierarchy) return;
        for (var axis = 0; axis < 2; axis++)
        {
            Calculate(root, axis);
            Place(root, axis);
        }
    }

    static void Calculate(SceneNode node, int axis)
    {
        // A node with neither an item nor a driver ends the descent, so layouts below it are not
        // reached from here.
        if (!TakesPart(node)) return;
        for (var i = 0; i < node.ChildCount; i++)
            if (node.ChildList[i].ActiveSelf)
                Calculate(node.ChildList[i], axis);
        for (var i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is not ILayoutItem item || !LayoutUtility.IsOn(node.Components[i])) continue;
            if (axis == 0) Guard.Call(item, static part => part.CalculateHorizontal());
            else Guard.Call(item, static part => part.CalculateVertical());
        }
    }

    static void Place(SceneNode node, int axis)
    {
        // Components that set their node's own size run before layouts that divide that size among the children.
        var any = Place(node, axis, groups: false);
        any |= Place(node, axis, groups: true);
        // Going down continues only through nodes where a driver ran; a node whose drivers are all
        // off leaves its subtree as it is.
        if (!any) return;
        for (var i = 0; i < node.ChildCount; i++)
            if (node.ChildList[i].ActiveSelf)
                Place(node.ChildList[i], axis);
    }

    static bool Place(SceneNode node, int axis, bool groups)
    {
        var any = false;
        for (var i = 0; i < node.Components.Count; i++)
        {
            // The test reads as (driver is LayoutGroup) != groups, so each call runs one kind and
            // skips the other.
            if (node.Components[i] is not ILayoutDriver driver || driver is LayoutGroup != groups || !LayoutUtility.IsOn(node.Components[i])) continue;
            any = true;
            if (axis == 0) Guard.Call(driver, static part => part.SetHorizontal());
            else Guard.Call(driver, static part => part.SetVertical());
        }
        return any;
    }

    static bool TakesPart(SceneNode node)
    {
        foreach (var component in node.Components)
            if (component is ILayoutItem or ILayoutDriver)
                return true;
        return false;
    }
}
