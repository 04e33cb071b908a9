namespace Quorin;

// Changes what is below a node, and switches it on and off.
public static partial class TransformExtMethod
{
    /// <summary>Puts the node at its parent's origin, without rotation or scaling.</summary>
    public static void MakeDefault(this Transform tr) => (tr.LocalPosition, tr.LocalRotation, tr.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>Makes the node the last one of its siblings. In the user interface, it is then drawn in front of them.</summary>
    public static void SetAsLastSibling(this Transform tr) => tr.SiblingIndex = tr.Parent!.ChildCount - 1;

    /// <summary>Creates an empty node below this one, at its origin.</summary>
    public static Transform AddChild(this Transform parent, string name) => TransformEx.Create(name, parent);

    /// <summary>Moves a node below this one. It keeps its local position, unless <paramref name="keepWorldCoordinate"/> is true.</summary>
    public static void AttachChild(this Transform parent, Transform child, bool keepWorldCoordinate = false) => child.SetParent(parent, keepWorldCoordinate);

    /// <summary>Moves the node below a parent found by path. False, and nothing changes, when there is no such parent.</summary>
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

    /// <summary>Removes all children at once, and destroys them at the end of the frame.</summary>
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

    /// <summary>Switches on the child with this name, and all other children off.</summary>
    public static void ShowOnlyChild(this Transform tr, string childName)
    {
        for (var i = 0; i < tr.ChildCount; i++) tr.GetChild(i).SetActive(tr.GetChild(i).Node.Name == childName);
    }

    public static bool SetChildActiveByName(this Transform tr, string childName, bool active) => SetActiveIfAny(tr.FindChildByName(childName), active);
    public static bool SetChildActiveByPath(this Transform tr, string childPath, bool active) => SetActiveIfAny(tr.FindChildByPath(childPath), active);

    /// <summary>Switches all direct children on or off.</summary>
    public static void SetChildrenActive(this Transform tr, bool active)
    {
        for (var i = 0; i < tr.ChildCount; i++) tr.GetChild(i).SetActive(active);
    }

    /// <summary>Switches those direct children on or off whose names begin with the prefix.</summary>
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
