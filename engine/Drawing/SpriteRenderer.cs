namespace Engine;

public enum SpriteDrawMode { Simple, Sliced, Tiled }

/// <summary>A picture in the world; 100 pixels are one unit.</summary>
public sealed class SpriteRenderer : Renderer
{
    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }
    public SpriteDrawMode DrawMode { get; set; }

    /// <summary>For sliced and tiled pictures.</summary>
    public Vector2 Size { get; set; }
    public override Bounds Bounds => throw new NotImplementedException();
}
