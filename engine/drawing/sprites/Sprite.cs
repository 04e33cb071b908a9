namespace Engine;

/// <summary>A picture, or a part of one, with the point that it hangs on.</summary>
public sealed class Sprite : EngineObject
{
    public const float PixelsPerUnit = 100;

    internal Sprite(Texture texture, Rect rect, Rect uv) => (Texture, Rect, UV) = (texture, rect, uv);

    public Texture Texture { get; }

    /// <summary>In authored pixels, whatever resolution the packer drew.</summary>
    public Rect Rect { get; }

    /// <summary>In fractions, from the lower left.</summary>
    public Vector2 Pivot { get; internal init; } = new(0.5f, 0.5f);

    /// <summary>Where the picture began on the page that it was cut out of.</summary>
    public Vector2 Origin { get; internal init; }

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Border { get; internal init; }

    /// <summary>Repeats the edges of a sliced picture instead of stretching them.</summary>
    public bool TileEdges { get; internal init; }

    /// <summary>In units, around the pivot.</summary>
    public Bounds Bounds
    {
        get
        {
            var size = Rect.Size / PixelsPerUnit;
            return new(new((new Vector2(0.5f) - Pivot) * size, 0), new(size, 0));
        }
    }

    /// <summary>Place on the texture, 0 to 1.</summary>
    public Rect UV { get; }

    /// <summary>Where it is opaque, for touches; null: everywhere.</summary>
    internal HitMask? HitMask { get; init; }

    internal override EngineObject CopyAsset() =>
        new Sprite(Texture, Rect, UV) { Name = Name, Pivot = Pivot, Origin = Origin, Border = Border, TileEdges = TileEdges, HitMask = HitMask };

    /// <param name="rect">In pixels of the texture.</param>
    /// <param name="density">Pixels of the texture for one of the sprite.</param>
    public static Sprite Create(Texture texture, Rect rect, Vector2 pivot, float density = 1)
    {
        var (width, height) = ((float)texture.Width, (float)texture.Height);
        var authored = new Rect(rect.x / density, rect.y / density, rect.width / density, rect.height / density);
        return new(texture, authored, new(rect.x / width, rect.y / height, rect.width / width, rect.height / height)) { Pivot = pivot, Name = texture.Name };
    }
}
