namespace Engine;

public enum ImageType { Simple, Sliced, Tiled, Filled }
public enum FillMethod { Horizontal, Vertical, Radial }

/// <summary>Shows a sprite in the interface; without a sprite, a plain rectangle.</summary>
public class Image : Graphic
{
    Sprite? sprite, stateSprite;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (ReferenceEquals(sprite, value)) return;
            sprite = value;
            SetAllDirty();
        }
    }

    public ImageType Type { get; set => Change(ref field, value); }

    /// <summary>Whether a sliced picture repeats its edges instead of stretching them; null leaves that to the sprite.</summary>
    public bool? TileEdges { get; set => Change(ref field, value); }
    public bool PreserveAspect { get; set => Change(ref field, value); }
    public FillMethod Fill { get; set => Change(ref field, value); }

    /// <summary>Whether the picture fills from the right, from the top or counter-clockwise.</summary>
    public bool FillReversed { get; set => Change(ref field, value); }

    /// <summary>How much of a filled picture shows, from 0 to 1.</summary>
    public float FillAmount { get; set => Change(ref field, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1)); } = 1;

    public override Texture? MainTexture => Shown?.Texture;
    public override float PreferredWidth => Shown is not { } shown ? 0 : HasEdges ? shown.Border.X + shown.Border.Z : shown.Rect.width;
    public override float PreferredHeight => Shown is not { } shown ? 0 : HasEdges ? shown.Border.Y + shown.Border.W : shown.Rect.height;

    /// <summary>The sprite that is shown in place of the image's own while a widget is pressed or off.</summary>
    internal Sprite? StateSprite
    {
        set
        {
            if (ReferenceEquals(stateSprite, value)) return;
            stateSprite = value;
            SetVerticesDirty();
        }
    }

    Sprite? Shown => stateSprite.OrNull() ?? sprite.OrNull();
    bool HasEdges => Type is ImageType.Sliced or ImageType.Tiled;

    protected internal override void Build(MeshBuilder mesh)
    {
        var rect = RectTr.Rect;
        if (Color.a <= 0 || rect.width <= 0 || rect.height <= 0) return;
        var shape = new SpriteShape(mesh, Shown, Color);
        if (PreserveAspect && !HasEdges) rect = shape.Fit(rect);
        switch (Type)
        {
            case ImageType.Sliced: shape.Sliced(rect, TileEdges); break;
            case ImageType.Tiled: shape.Tiled(rect); break;
            case ImageType.Filled: shape.Filled(rect, Fill, FillAmount, FillReversed); break;
            default: shape.Simple(rect); break;
        }
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        SetVerticesDirty();
    }
}
