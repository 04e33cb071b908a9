namespace Engine;

/// <summary>Triangles that are drawn by one call.</summary>
internal struct DrawBatch
{
    public Material Material;
    public Texture? Texture;
    public MaterialPropertyBlock? Block;
    public Rect Clip;
    public ShapeClip? Shape;

    /// <summary>Indices count from here: they are short, so that one range of vertices holds 65,000.</summary>
    public int BaseVertex;
    public int FirstRun, LastRun;
    public int FirstIndex, IndexCount;

    /// <summary>Around all of it, in the world.</summary>
    public Vector2 Min, Max;

    public readonly bool TakesSameAs(in DrawBatch other) =>
        ReferenceEquals(Material, other.Material) && ReferenceEquals(Texture, other.Texture) && ReferenceEquals(Block, other.Block)
        && ReferenceEquals(Shape, other.Shape) && BaseVertex == other.BaseVertex && Clip == other.Clip;
}

/// <summary>Triangles that were added together.</summary>
internal struct DrawRun
{
    public int FirstIndex, IndexCount, Next;
    public Vector2 Min, Max;
}

/// <summary>One picture, or a part of one: where it is drawn to, from where it is seen, and its batches.</summary>
internal struct DrawPass
{
    public RenderTexture? Target;
    public int Width, Height;
    public Color? ClearTo;
    public Matrix3x2 ToClip;
    public int FirstBatch, BatchCount;
}
