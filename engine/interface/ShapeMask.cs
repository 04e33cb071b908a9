namespace Engine;

/// <summary>Clips its subtree to the outline of the picture on the same node.</summary>
public sealed class ShapeMask : UIComponent, IDrawFilter
{
    readonly ShapeClip shape = new();

    /// <summary>Whether the picture itself is drawn, and not only what lies inside of it.</summary>
    public bool ShowPicture { get; set; } = true;

    // The picture itself is not clipped, since it would lose half of its soft edge.
    bool IDrawFilter.IncludesOwnNode => false;

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        if (GetComponent<Graphic>() is { } picture) picture.IsUnseen = false;
    }

    void IDrawFilter.Apply(ref DrawLook look)
    {
        var picture = GetComponent<Graphic>();
        if (picture == null) return;
        picture.IsUnseen = !ShowPicture;
        shape.Set(picture.MainTexture, picture is Image { Sprite: { } sprite } ? sprite.UV : new(0, 0, 1, 1), RectTr.Rect, Node.ToWorld, 0);
        look.Shape = shape;
    }
}
