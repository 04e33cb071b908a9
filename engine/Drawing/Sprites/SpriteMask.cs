namespace Engine;

/// <summary>What shares its parent, with all below, shows only where this picture is opaque. The picture itself is not drawn.</summary>
public sealed class SpriteMask : ScriptComponent, IDrawFilter
{
    readonly ShapeClip shape = new();

    public Sprite? Sprite { get; set; }
    public float Threshold { get; set; } = 0.5f;

    /// <summary>In the world.</summary>
    public Bounds Bounds
    {
        get
        {
            var place = Node.ToWorld;
            if (!Sprite) return new(place.Translation, default);
            var local = Sprite!.Bounds;
            var reach = Vector3.Abs(local.Extents.X * new Vector3(place.M11, place.M12, 0)) + Vector3.Abs(local.Extents.Y * new Vector3(place.M21, place.M22, 0));
            return new(Vector3.Transform(local.Center, place), reach * 2);
        }
    }

    SceneNode IDrawFilter.Node => Transform.Parent ? Transform.Parent!.Node : Node;

    void IDrawFilter.Apply(ref DrawLook look)
    {
        if (!Sprite) return;
        var rect = new Rect(-Sprite!.Pivot * Sprite.Rect.Size / Sprite.PixelsPerUnit, Sprite.Rect.Size / Sprite.PixelsPerUnit);
        shape.Set(Sprite, rect, Node.ToWorld, Threshold);
        look.Shape = shape;
    }
}
