namespace Engine;

/// <summary>A picture, or a part of one, with the point that it hangs on.</summary>
public sealed class Sprite : EngineObject
{
    public Texture Texture => throw new NotImplementedException();

    /// <summary>In authored pixels, whatever resolution the packer drew.</summary>
    public Rect Rect => throw new NotImplementedException();

    /// <summary>In fractions, from the lower left.</summary>
    public Vector2 Pivot => throw new NotImplementedException();

    /// <summary>Where the picture began on the page that it was cut out of.</summary>
    public Vector2 Origin => throw new NotImplementedException();

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Border => throw new NotImplementedException();

    /// <summary>Repeats the edges of a sliced picture instead of stretching them.</summary>
    public bool TileEdges => throw new NotImplementedException();
    public Bounds Bounds => throw new NotImplementedException();

    /// <summary>Place on the texture, 0 to 1.</summary>
    public Rect UV => throw new NotImplementedException();

    public static Sprite Create(Texture texture, Rect rect, Vector2 pivot) => throw new NotImplementedException();
}
