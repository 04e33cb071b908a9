namespace Engine;

/// <summary>A picture, or a part of one, with the pivot at which it is placed.</summary>
public sealed class Sprite : EngineObject
{
    public const float PixelsPerUnit = 100;

    internal Sprite(Texture texture, Rect rect, Rect uv) => (Texture, Rect, UV) = (texture, rect, uv);

    public Texture Texture { get; }

    /// <summary>The size in pixels of the original drawing, whatever resolution the packer has drawn.</summary>
    public Rect Rect { get; }

    /// <summary>The pivot in fractions of the size, from the lower left.</summary>
    public Vector2 Pivot { get; internal init; } = new(0.5f, 0.5f);

    /// <summary>Where the picture began in the larger drawing that it was cut out of.</summary>
    public Vector2 Origin { get; internal init; }

    /// <summary>The borders that keep their size in a sliced picture: left, bottom, right, top.</summary>
    public Vector4 Border { get; internal init; }

    /// <summary>Whether a sliced picture repeats its edges instead of stretching them.</summary>
    public bool TileEdges { get; internal init; }

    /// <summary>The box around the sprite in units, as seen from its pivot.</summary>
    public Bounds Bounds
    {
        get
        {
            var size = Rect.Size / PixelsPerUnit;
            return new(new((new Vector2(0.5f) - Pivot) * size, 0), new(size, 0));
        }
    }

    /// <summary>The part of the texture that the sprite takes up, from 0 to 1.</summary>
    public Rect UV { get; }

    /// <summary>The opaque places, for touches; null when touches count everywhere.</summary>
    internal HitMask? HitMask { get; init; }

    internal override EngineObject CopyAsset() =>
        new Sprite(Texture, Rect, UV) { Name = Name, Pivot = Pivot, Origin = Origin, Border = Border, TileEdges = TileEdges, HitMask = HitMask };

    /// <param name="rect">The part of the texture, in its pixels.</param>
    /// <param name="density">How many pixels of the texture make one of the sprite.</param>
    public static Sprite Create(Texture texture, Rect rect, Vector2 pivot, float density = 1)
    {
        var (width, height) = ((float)texture.Width, (float)texture.Height);
        var authored = new Rect(rect.x / density, rect.y / density, rect.width / density, rect.height / density);
        return new(texture, authored, new(rect.x / width, rect.y / height, rect.width / width, rect.height / height)) { Pivot = pivot, Name = texture.Name };
    }
}
