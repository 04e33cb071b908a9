namespace Engine;

/// <summary>A rim around the letters of the text beside it, under the whole line.</summary>
public sealed class TextOutline : TextEffect
{
    Color color = Color.Black;
    float width = 4;

    public Color Color { get => color; set => Set(ref color, value); }

    /// <summary>What shows outside the letters, up to 12 units. A ninth of the font size suits titles and buttons.</summary>
    public float Width { get => width; set => Set(ref width, Math.Clamp(value, 0, 12)); }
}
