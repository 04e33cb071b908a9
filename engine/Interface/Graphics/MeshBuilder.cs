namespace Engine;

/// <summary>Collects the triangles of a graphic, in units of its own rectangle.</summary>
public sealed class MeshBuilder
{
    public int VertexCount => throw new NotImplementedException();

    /// <summary>The texture for what is added next; a new one begins a new part.</summary>
    public Texture? Texture { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>uv lies on the texture, spriteUv runs from 0 to 1 over the picture.</summary>
    public int Add(Vector2 position, Color32 color, Vector2 uv, Vector2 spriteUv = default) => throw new NotImplementedException();
    public void Triangle(int a, int b, int c) => throw new NotImplementedException();
    public void Quad(Rect place, Rect uv, Color32 color) => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
}
