namespace Engine;

/// <summary>Collects the triangles of a graphic, in the node's coordinates.</summary>
public sealed class MeshBuilder
{
    DrawVertex[] vertices = new DrawVertex[4];
    int[] indices = new int[6];
    int indexCount;
    readonly List<MeshPart> parts = [];
    Texture? texture;

    public int VertexCount { get; private set; }

    /// <summary>The texture of all that is added next; another one begins a new part of the mesh.</summary>
    public Texture? Texture
    {
        get => texture;
        set
        {
            if (ReferenceEquals(texture, value)) return;
            EndPart();
            texture = value;
        }
    }

    internal Span<DrawVertex> Vertices => vertices.AsSpan(0, VertexCount);
    internal ReadOnlySpan<int> Indices => indices.AsSpan(0, indexCount);

    /// <summary>The smallest rectangle around all vertices, computed anew each time.</summary>
    internal Rect Bounds
    {
        get
        {
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (ref var vertex in Vertices) (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
            return VertexCount == 0 ? default : Rect.FromMinMax(min.X, min.Y, max.X, max.Y);
        }
    }

    /// <summary>The parts of the mesh, each with one texture, in the order in which they were added.</summary>
    internal List<MeshPart> Parts
    {
        get
        {
            EndPart();
            return parts;
        }
    }

    /// <summary>Adds a vertex and returns its number: uv is its place on the texture, spriteUv on the picture, from 0 to 1.</summary>
    public int Add(Vector2 position, Color32 color, Vector2 uv, Vector2 spriteUv = default)
    {
        if (VertexCount == vertices.Length) Array.Resize(ref vertices, VertexCount * 2);
        vertices[VertexCount] = new(position, color.Premultiplied(), uv, spriteUv);
        return VertexCount++;
    }

    public void Triangle(int a, int b, int c)
    {
        if (indexCount + 3 > indices.Length) Array.Resize(ref indices, indices.Length * 2);
        (indices[indexCount], indices[indexCount + 1], indices[indexCount + 2]) = (a, b, c);
        indexCount += 3;
    }

    public void Quad(Rect place, Rect uv, Color32 color) => Quad(place, uv, color, new Rect(0, 0, 1, 1));

    public void Quad(Rect place, Rect uv, Color32 color, Rect spriteUv)
    {
        var first = Add(place.Min, color, uv.Min, spriteUv.Min);
        Add(new(place.x, place.yMax), color, new(uv.x, uv.yMax), new(spriteUv.x, spriteUv.yMax));
        Add(place.Max, color, uv.Max, spriteUv.Max);
        Add(new(place.xMax, place.y), color, new(uv.xMax, uv.y), new(spriteUv.xMax, spriteUv.y));
        Triangle(first, first + 1, first + 2);
        Triangle(first, first + 2, first + 3);
    }

    public void Clear()
    {
        (VertexCount, indexCount, texture) = (0, 0, null);
        parts.Clear();
    }

    void EndPart()
    {
        var first = parts.Count == 0 ? 0 : parts[^1].End;
        if (indexCount > first) parts.Add(new(texture, first, indexCount - first));
    }
}

/// <summary>A part of a mesh whose triangles share a texture; first and count are counted in indices.</summary>
internal readonly record struct MeshPart(Texture? Texture, int First, int Count)
{
    public int End => First + Count;
}
