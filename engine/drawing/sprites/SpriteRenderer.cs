namespace Engine;

public enum SpriteDrawMode { Simple, Sliced, Tiled }

/// <summary>Draws a sprite in the world; 100 pixels are one unit.</summary>
public sealed class SpriteRenderer : Renderer
{
    static readonly MeshBuilder mesh = new();

    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }
    public SpriteDrawMode DrawMode { get; set; }

    /// <summary>The size in units of a sliced or tiled sprite; zero keeps the sprite's own.</summary>
    public Vector2 Size { get; set; }

    /// <summary>A second picture for the shader of a simple sprite, such as its relief; <c>spriteUv</c> is the place on its page.</summary>
    [RunTimeOnly]
    public Sprite? SecondSprite
    {
        get;
        set
        {
            field = value;
            value.OrNull()?.Texture.ReadAhead();
        }
    }

    /// <summary>Numbers for the shader of a simple sprite.</summary>
    [RunTimeOnly] public CornerValues Values { get; set; }

    public override Bounds Bounds => (Sprite ? Bounds.Of(LocalRect(Sprite!)) : default).Placed(Node.ToWorld);

    /// <summary>The sprite's rectangle in units, as seen from the pivot, which is mirrored when the sprite is flipped.</summary>
    internal Rect LocalRect(Sprite sprite)
    {
        var size = DrawMode == SpriteDrawMode.Simple || Size == Vector2.Zero ? sprite.Rect.Size / Sprite.PixelsPerUnit : Size;
        var pivot = new Vector2(FlipX ? 1 - sprite.Pivot.X : sprite.Pivot.X, FlipY ? 1 - sprite.Pivot.Y : sprite.Pivot.Y);
        return new(-pivot * size, size);
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        if (Sprite) Sprite!.Texture.ReadAhead();
    }

    private protected override void AddTo(DrawList list)
    {
        if (!Sprite || Color.a <= 0) return;
        var (sprite, color) = (Sprite!, ((Color32)Color).Premultiplied());
        ref readonly var place = ref Node.ToWorld;
        var rect = LocalRect(sprite);
        if (DrawMode != SpriteDrawMode.Simple)
        {
            AddShape(list, sprite, rect, place);
            return;
        }

        var corners = list.AddQuads(1, sprite.Texture, SharedMaterial, Block);
        var origin = new Vector2(place.M41 + rect.x * place.M11 + rect.y * place.M21, place.M42 + rect.x * place.M12 + rect.y * place.M22);
        var (right, up) = (new Vector2(place.M11, place.M12) * rect.width, new Vector2(place.M21, place.M22) * rect.height);
        var uv = sprite.UV;
        var second = SecondSprite ? SecondSprite!.UV : new Rect(0, 0, 1, 1);
        var (left, low, far, high) = (FlipX ? 1f : 0f, FlipY ? 1f : 0f, FlipX ? 0f : 1f, FlipY ? 0f : 1f);
        corners[0] = Corner(origin, left, low);
        corners[1] = Corner(origin + up, left, high);
        corners[2] = Corner(origin + up + right, far, high);
        corners[3] = Corner(origin + right, far, low);

        DrawVertex Corner(Vector2 position, float u, float v) =>
            new(position, color, uv.Min + new Vector2(u, v) * uv.Size, second.Min + new Vector2(u, v) * second.Size) { Values = Values };
    }

    void AddShape(DrawList list, Sprite sprite, Rect rect, in Matrix4x4 place)
    {
        // Borders and tiles are measured in pixels, so the shape is built in pixels and scaled down at the end.
        var pixels = new Rect(rect.Min * Sprite.PixelsPerUnit, rect.Size * Sprite.PixelsPerUnit);
        mesh.Clear();
        var shape = new SpriteShape(mesh, sprite, Color);
        if (DrawMode == SpriteDrawMode.Sliced) shape.Sliced(pixels, null);
        else shape.Tiled(pixels);
        if (FlipX || FlipY)
        {
            var center = pixels.Center * 2;
            foreach (ref var vertex in mesh.Vertices)
                vertex.Position = new(FlipX ? center.X - vertex.Position.X : vertex.Position.X, FlipY ? center.Y - vertex.Position.Y : vertex.Position.Y);
        }
        list.Add(mesh, Matrix4x4.CreateScale(1 / Sprite.PixelsPerUnit) * place, SharedMaterial, Block);
    }
}
