namespace Engine;

/// <summary>Holds the mesh of the <see cref="MeshRenderer"/> beside it.</summary>
public sealed class MeshFilter : Component
{
    public Mesh? SharedMesh { get; set; }
}
