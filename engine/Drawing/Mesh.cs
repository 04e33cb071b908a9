namespace Engine;

/// <summary>Triangles to draw, in one or more parts.</summary>
public sealed class Mesh : EngineObject
{
    public int VertexCount => throw new NotImplementedException();
    public int SubMeshCount { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Bounds Bounds { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void SetVertices(List<Vector3> vertices) => throw new NotImplementedException();
    public void SetColors(List<Color32> colors) => throw new NotImplementedException();

    /// <summary>Channel 0 lies on the texture; channel 1 is free for shaders.</summary>
    public void SetUVs(int channel, List<Vector2> uvs) => throw new NotImplementedException();
    public void SetTriangles(List<int> triangles, int subMesh = 0) => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
}
