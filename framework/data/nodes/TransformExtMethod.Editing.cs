namespace Quorin;

/// <summary>Changes what hangs below a node, and switches it on and off.</summary>
public static partial class TransformExtMethod
{
    /// <summary>At its parent's origin, not turned and not scaled.</summary>
    public static void MakeDefault(this Transform tr) => (tr.LocalPosition, tr.LocalRotation, tr.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>In the interface, in front of its siblings.</summary>
    public static void SetAsLastSibling(this Transform tr) => tr.SiblingIndex = tr.Parent!.ChildCount - 1;

    /// <summary>A new empty node at the parent's origin.</summary>
    public static Transform AddChild(this Transform parent, string name) => TransformEx.Create(name, parent);

    /// <summary>Without <paramref name="keepWorldCoordinate"/> the child keeps its local values and so moves along.</summary>
    public static void AttachChild(this Transform parent, Transform child, bool keepWorldCoordinate = false) => child.SetParent(parent, keepWorldCoordinate);

    /// <summary>False, and nothing changes, when there is no such parent.</summary>
    public static bool SetParent(this Transform tr, string parentPath, bool worldPositionStay)
    {
        if (TransformEx.Find(parentPath) is not { } parent) return false;
        tr.SetParent(parent, worldPositionStay);
        return true;
    }

    public static bool RemoveChild(this Transform tr, string path)
    {
        if (tr.FindChildByPath(path) is not { } child) return false;
        TransformEx.Destroy(child);
        return true;
    }

    /// <summary>They have left when this returns, and are destroyed at the end of the frame.</summary>
    public static void ClearChildren(this Transform parent)
    {
        while (parent.ChildCount > 0) TransformEx.Destroy(parent.GetChild(0));
    }

    public static void RemoveComponent<T>(this Transform tr, bool recursive) where T : Component
    {
        EngineObject.Destroy(tr.GetComponent<T>());
        if (!recursive) return;
        for (var i = 0; i < tr.ChildCount; i++) tr.GetChild(i).RemoveComponent<T>(true);
    }

    /// <summary>Switches on the child of that name, and all other children off.</summary>
    public static void ShowOnlyChild(this Transform tr, string childName)
    {
        for (var i = 0; i < tr.ChildCount; i++) tr.GetChild(i).SetActive(tr.GetChild(i).Node.Name == childName);
    }

    public static bool SetChildActiveByName(this Transform tr, string childName, bool active) => SetActiveIfAny(tr.FindChildByName(childName), active);
    public static bool SetChildActiveByPath(this Transform tr, string childPath, bool active) => SetActiveIfAny(tr.FindChildByPath(childPath), active);

    /// <summary>Direct children only.</summary>
    public static void SetChildrenActive(this Transform tr, bool active)
    {
        for (var i = 0; i < tr.ChildCount; i++) tr.GetChild(i).SetActive(active);
    }

    /// <summary>Direct children only.</summary>
    public static void SetPrefixedChildrenActive(this Transform tr, string prefix, bool active)
    {
        for (var i = 0; i < tr.ChildCount; i++)
            if (tr.GetChild(i).Name.StartsWith(prefix, StringComparison.Ordinal))
                tr.GetChild(i).SetActive(active);
    }

    public static void SetLayer(this Transform tr, string layer, bool recursive) => tr.SetLayer(Layers.Number(layer), recursive);

    public static void SetLayer(this Transform tr, int layer, bool recursive)
    {
        tr.Node.Layer = layer;
        if (!recursive) return;
        for (var i = 0; i < tr.ChildCount; i++) tr.GetChild(i).SetLayer(layer, true);
    }

    static bool SetActiveIfAny(Transform? child, bool active)
    {
        child.SetActive(active);
        return child != null;
    }
}
