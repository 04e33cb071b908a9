namespace Engine;

/// <summary>Holds the mesh of the <see cref="MeshRenderer"/> beside it.</summary>
public sealed class MeshFilter : Component
{
    Mesh? mesh;
    bool isOwn;

    /// <summary>A copy of this node's own, made at first use.</summary>
    [RunTimeOnly]
    public Mesh Mesh
    {
        get
        {
            if (isOwn && mesh) return mesh!;
            isOwn = true;
            return mesh = mesh ? mesh!.Copy() : new();
        }
        set => (mesh, isOwn) = (value, true);
    }

    public Mesh? SharedMesh
    {
        get => mesh;
        set => (mesh, isOwn) = (value, false);
    }
}
