namespace Engine;

/// <summary>A rim around the letters of the text beside it, under the whole line.</summary>
public sealed class TextOutline() : TextEffect(Color.Black)
{
    /// <summary>What shows outside the letters, up to 12 units. A ninth of the font size suits titles and buttons.</summary>
    public float Width { get; set => Set(ref field, Math.Clamp(value, 0, 12)); } = 4;
}
