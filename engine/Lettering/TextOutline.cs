namespace Engine;

/// <summary>A rim around the letters of the text beside it, under the whole line.</summary>
public sealed class TextOutline : UIComponent
{
    public Color Color { get; set; } = Color.Black;

    /// <summary>Up to 12 units.</summary>
    public float Width { get; set; } = 4;
}
