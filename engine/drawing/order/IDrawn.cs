namespace Engine;

/// <summary>
/// Something that cameras draw: renderers and the graphics of a canvas. It enters <see cref="DrawTree"/> when enabled and leaves it
/// when disabled; sorting, clipping, fading and batching are done for it.
/// </summary>
internal interface IDrawn
{
    SceneNode Node { get; }

    /// <summary>0 for graphics: they are drawn in tree order.</summary>
    int SortingOrder { get; }
    string SortingLayerName { get; }

    /// <summary>Adds the triangles to the list, in world coordinates.</summary>
    void Draw(DrawList list);
}

/// <summary>Makes its whole subtree one entry at its own order: sorting groups and canvases.</summary>
internal interface IDrawGroup
{
    SceneNode Node { get; }
    int SortingOrder { get; }
    string SortingLayerName { get; }

    /// <summary>Canvases: only this camera draws what lies below, whatever its layer. Null: cameras that see the layer.</summary>
    Camera? OnlyCamera { get; }

    /// <summary>Canvases: true for a root one and for one that overrides its sorting; others belong to the canvas above.</summary>
    bool IsEntry { get; }

    /// <summary>A canvas lets renderers with an order of their own and sorting groups out, to stand beside it.</summary>
    bool IsCanvas { get; }
}

/// <summary>Changes how its subtree is drawn: masks and fades.</summary>
internal interface IDrawFilter
{
    SceneNode Node { get; }

    /// <summary>False: the components of the node itself stay as they are, only what lies below changes.</summary>
    bool IncludesOwnNode => true;

    /// <summary>Gets the look that the filters above give, and changes it.</summary>
    void Apply(ref DrawLook look);
}

/// <summary>What filters do to all that lies below them.</summary>
internal struct DrawLook
{
    public float Alpha;

    /// <summary>In the world; only what lies inside shows.</summary>
    public Rect Clip;

    /// <summary>The nearest mask with a shape, or null.</summary>
    public ShapeClip? Shape;

    /// <summary>Pictures of different pages may share a draw call.</summary>
    public bool MixesPages;

    public static readonly Rect NoClip = Rect.FromMinMax(-1e9f, -1e9f, 1e9f, 1e9f);
    public static readonly DrawLook Plain = new() { Alpha = 1, Clip = NoClip };

    public void ClipTo(Rect world)
    {
        var (left, bottom) = (MathF.Max(Clip.x, world.x), MathF.Max(Clip.y, world.y));
        Clip = Rect.FromMinMax(left, bottom, MathF.Max(left, MathF.Min(Clip.xMax, world.xMax)), MathF.Max(bottom, MathF.Min(Clip.yMax, world.yMax)));
    }
}

/// <summary>Shows pixels only where a picture is opaque. Its owner keeps one and refreshes it.</summary>
internal sealed class ShapeClip
{
    public Texture? Texture;

    /// <summary>From the world to 0..1 over the picture.</summary>
    public Matrix3x2 ToPicture;

    /// <summary>Where the picture lies on the texture.</summary>
    public Rect UV = new(0, 0, 1, 1);

    /// <summary>Alpha from which pixels show; 0: the mask's own soft edge.</summary>
    public float Threshold;

    /// <summary>Lays a picture, or a part of one, over a rectangle of a node.</summary>
    public void Set(Texture? texture, Rect uv, Rect local, in Matrix4x4 place, float threshold)
    {
        (Texture, UV, Threshold) = (texture, uv, threshold);
        var toWorld = Matrix3x2.CreateScale(local.Size) * Matrix3x2.CreateTranslation(local.Min) * new Matrix3x2(place.M11, place.M12, place.M21, place.M22, place.M41, place.M42);
        if (!Matrix3x2.Invert(toWorld, out ToPicture)) ToPicture = default;
    }
}
