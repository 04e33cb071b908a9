namespace Engine;

/// <summary>Clips its subtree to the outline of the picture beside it.</summary>
public sealed class ShapeMask : UIComponent, IDrawFilter
{
    readonly ShapeClip shape = new();

    /// <summary>Off, only what lies inside shows, not the picture itself.</summary>
    public bool ShowPicture { get; set; } = true;

    /// <summary>The picture itself would lose half of its soft edge.</summary>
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
