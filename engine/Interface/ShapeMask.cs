namespace Engine;

/// <summary>Clips its subtree to the outline of the picture beside it.</summary>
public sealed class ShapeMask : UIComponent, IDrawFilter
{
    readonly ShapeClip shape = new();

    /// <summary>Off: only what lies inside shows, not the picture itself.</summary>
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
        var rect = RectTr.Rect;
        if (rect.width <= 0 || rect.height <= 0) return;
        var toLocal = Transform.WorldToLocal;
        (shape.Texture, shape.UV) = (picture.MainTexture, picture is Image { Sprite: { } sprite } ? sprite.UV : new Rect(0, 0, 1, 1));
        shape.ToPicture = new Matrix3x2(toLocal.M11, toLocal.M12, toLocal.M21, toLocal.M22, toLocal.M41, toLocal.M42)
            * Matrix3x2.CreateTranslation(-rect.Min) * Matrix3x2.CreateScale(1 / rect.width, 1 / rect.height);
        look.Shape = shape;
    }
}
