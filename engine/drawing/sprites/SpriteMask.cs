namespace Engine;

/// <summary>Shows its siblings, with all below them, only where this picture is opaque. The picture itself is not drawn.</summary>
public sealed class SpriteMask : ScriptComponent, IDrawFilter
{
    readonly ShapeClip shape = new();

    public Sprite? Sprite { get; set; }
    public float Threshold { get; set; } = 0.5f;

    SceneNode IDrawFilter.Node => Transform.Parent ? Transform.Parent!.Node : Node;

    void IDrawFilter.Apply(ref DrawLook look)
    {
        if (!Sprite) return;
        var rect = new Rect(-Sprite!.Pivot * Sprite.Rect.Size / Sprite.PixelsPerUnit, Sprite.Rect.Size / Sprite.PixelsPerUnit);
        shape.Set(Sprite.Texture, Sprite.UV, rect, Node.ToWorld, Threshold);
        look.Shape = shape;
    }
}
