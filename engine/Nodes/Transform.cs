/*
 * Joins a node's place in the tree with its place in space, and is itself a component, so its Name
 * is that of the node. RectTransform derives from it for rectangles under a canvas. Local values
 * relate to the parent, and the matrices and ToWorld or ToLocal lead between the two spaces.
 */
namespace Engine;

/// <summary>Place of a node in the tree and in space. Y points up.</summary>
public class Transform : Component
{
    /// <summary>
    /// Assigning keeps the world placement, since the setter passes true; call SetParent with false
    /// to keep the local values instead.
    /// </summary>
    public Transform? Parent { get => throw new NotImplementedException(); set => SetParent(value, true); }
    public int ChildCount => throw new NotImplementedException();
    public int SiblingIndex { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public Transform GetChild(int index) => throw new NotImplementedException();
    public void SetParent(Transform? parent, bool keepWorld = true) => throw new NotImplementedException();
    public void DetachChildren() => throw new NotImplementedException();

    /// <summary>The first node of that name, breadth first, at any depth below, inactive ones included.</summary>
    public Transform? FindBelow(string name) => throw new NotImplementedException();

    public Vector3 LocalPosition { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 LocalScale { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 Position { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>
    /// Has no setter, unlike Position and Rotation, so a size is changed through LocalScale.
    /// </summary>
    public Vector3 WorldScale => throw new NotImplementedException();

    /// <summary>Degrees; z first, then x, then y.</summary>
    public Vector3 LocalEuler { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Quaternion LocalRotation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Quaternion Rotation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Matrix4x4 LocalToWorld => throw new NotImplementedException();
    public Matrix4x4 WorldToLocal => throw new NotImplementedException();

    public Vector3 ToWorld(Vector3 local) => throw new NotImplementedException();
    public Vector3 ToLocal(Vector3 world) => throw new NotImplementedException();
    /// <summary>
    /// Takes degrees, while MathF works in radians: an angle from MathF.Atan2 must first be
    /// multiplied by 180 / MathF.PI.
    /// </summary>
    public void Rotate(Vector3 axis, float degrees) => throw new NotImplementedException();
}
