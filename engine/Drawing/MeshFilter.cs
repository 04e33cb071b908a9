namespace Engine;

/// <summary>Holds the mesh of the <see cref="MeshRenderer"/> beside it.</summary>
public sealed class MeshFilter : Component
{
    /// <summary>A copy of this node's own, made at first use.</summary>
    public Mesh Mesh { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Mesh? SharedMesh { get; set; }
}
