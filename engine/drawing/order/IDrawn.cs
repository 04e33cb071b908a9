namespace Engine;

/// <summary>
/// Something that cameras draw: renderers and the graphics of a canvas. It enters <see cref="DrawTree"/> when enabled and leaves it
/// when disabled; sorting, clipping, fading and batching are done for it.
/// </summary>
internal interface IDrawn
{
    SceneNode Node { get; }

    /// <summary>The order within the sorting layer; 0 for graphics, which are drawn in tree order.</summary>
    int SortingOrder { get; }
    string SortingLayerName { get; }

    /// <summary>Adds the thing's triangles to the list, in world coordinates.</summary>
    void Draw(DrawList list);
}

/// <summary>A sorting group or canvas: its whole subtree is drawn together, at the group's own place in the order.</summary>
internal interface IDrawGroup
{
    SceneNode Node { get; }
    int SortingOrder { get; }
    string SortingLayerName { get; }

    /// <summary>The only camera that draws what lies below a canvas, whatever its layer; null: all cameras that see the layer.</summary>
    Camera? OnlyCamera { get; }

    /// <summary>Whether the group has a place of its own: false for a canvas inside another that doesn't override its sorting.</summary>
    bool IsEntry { get; }

    /// <summary>Whether the group is a canvas; whatever has an order of its own stands beside a canvas, not in it.</summary>
    bool IsCanvas { get; }
}

/// <summary>Changes how its subtree is drawn, as masks and fades do.</summary>
internal interface IDrawFilter
{
    SceneNode Node { get; }

    /// <summary>Whether the components of the node itself change, too, and not only what lies below.</summary>
    bool IncludesOwnNode => true;

    /// <summary>Changes the look that the filters further up give to what lies below this one.</summary>
    void Apply(ref DrawLook look);
}

/// <summary>How something is faded, clipped and masked by all filters above it.</summary>
internal struct DrawLook
{
    public float Alpha;

    /// <summary>The rectangle in the world outside of which nothing shows.</summary>
    public Rect Clip;

    /// <summary>The nearest mask with a shape; null when there is none.</summary>
    public ShapeClip? Shape;

    /// <summary>Whether pictures of different pages may share a draw call.</summary>
    public bool MixesPages;

    public static readonly Rect NoClip = Rect.FromMinMax(-1e9f, -1e9f, 1e9f, 1e9f);
    public static readonly DrawLook Plain = new() { Alpha = 1, Clip = NoClip };

    public void ClipTo(Rect world)
    {
        var (left, bottom) = (MathF.Max(Clip.x, world.x), MathF.Max(Clip.y, world.y));
        Clip = Rect.FromMinMax(left, bottom, MathF.Max(left, MathF.Min(Clip.xMax, world.xMax)), MathF.Max(bottom, MathF.Min(Clip.yMax, world.yMax)));
    }
}

/// <summary>A mask that shows pixels only where a picture is opaque. Its owner keeps one object and updates it.</summary>
internal sealed class ShapeClip
{
    public Texture? Texture;

    /// <summary>Turns world coordinates into places on the mask's picture, from 0 to 1.</summary>
    public Matrix3x2 ToPicture;

    /// <summary>The part of the texture that the mask's picture takes up.</summary>
    public Rect UV = new(0, 0, 1, 1);

    /// <summary>The alpha from which on pixels show; 0 keeps the soft edge of the mask's picture.</summary>
    public float Threshold;

    /// <summary>Lays a picture, or a part of one, over a rectangle of a node, given in the node's coordinates.</summary>
    public void Set(Texture? texture, Rect uv, Rect local, in Matrix4x4 place, float threshold)
    {
        (Texture, UV, Threshold) = (texture, uv, threshold);
        var toWorld = Matrix3x2.CreateScale(local.Size) * Matrix3x2.CreateTranslation(local.Min) * new Matrix3x2(place.M11, place.M12, place.M21, place.M22, place.M41, place.M42);
        if (!Matrix3x2.Invert(toWorld, out ToPicture)) ToPicture = default;
    }
}
