namespace Engine;

/// <summary>A node's place in the tree and in space; y points up.</summary>
public class Transform : Component
{
    internal Transform() { }

    public Transform? Parent { get => Node.ParentNode?.Transform; set => SetParent(value, keepWorld: true); }

    /// <summary>The topmost transform above this one, or itself.</summary>
    public Transform Root => Node.RootNode.Transform;
    public int ChildCount => Node.ChildCount;

    /// <summary>The node's index among the children of its parent, or among the roots of its scene.</summary>
    public int SiblingIndex { get => Node.SiblingIndex; set => Node.MoveTo(value); }

    public Transform GetChild(int index) => Node.ChildList[index].Transform;

    /// <summary>Makes the node another one's last child. Without <paramref name="keepWorld"/> its local values stay the same.</summary>
    public void SetParent(Transform? parent, bool keepWorld = true) => Node.SetParent(parent ? parent.Node : null, keepWorld);

    public void DetachChildren()
    {
        while (ChildCount > 0) GetChild(0).SetParent(null, keepWorld: true);
    }

    public bool IsChildOf(Transform other) => Node.IsBelow(other.Node);

    /// <summary>Finds the first node of that name below, nearest levels first, inactive ones too; null when there is none.</summary>
    public Transform? FindBelow(ReadOnlySpan<char> name) => Node.FindBelow(name)?.Transform;

    /// <summary>The position of this pivot, seen from the parent's. On a rectangle, setting it moves the anchored position.</summary>
    public Vector3 LocalPosition { get => Node.LocalPosition; set => Node.LocalPosition = value; }
    public Vector3 LocalScale { get => Node.LocalScale; set => Node.LocalScale = value; }
    public Vector3 Position { get => Node.ToWorld.Translation; set => Node.SetPosition(value); }
    public Vector3 WorldScale => Node.WorldScale;

    /// <summary>The rotation in degrees, applied about z first, then x, then y.</summary>
    public Vector3 LocalEuler { get => EngineMath.ToEuler(Node.LocalRotation); set => Node.LocalRotation = EngineMath.Euler(value); }
    public Quaternion LocalRotation { get => Node.LocalRotation; set => Node.LocalRotation = value; }
    public Quaternion Rotation { get => Node.WorldRotation; set => Node.SetRotation(value); }
    public Matrix4x4 LocalToWorld => Node.ToWorld;
    public Matrix4x4 WorldToLocal => Node.ToLocal;

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, Node.ToWorld);
    public Vector3 ToLocal(Vector3 world) => Vector3.Transform(world, Node.ToLocal);

    /// <summary>Rotates the node about an axis, given in its own coordinates.</summary>
    public void Rotate(Vector3 axis, float degrees)
    {
        if (axis == Vector3.Zero) return;
        Node.LocalRotation = Quaternion.Normalize(Node.LocalRotation * Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * EngineMath.DegToRad));
    }
}
