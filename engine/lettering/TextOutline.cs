namespace Engine;

/// <summary>Draws a rim around the letters of the text on the same node, under the letters of the whole line.</summary>
public sealed class TextOutline() : TextEffect(Color.Black)
{
    /// <summary>The width of the rim outside the letters, up to 12 units. A ninth of the font size suits titles and buttons.</summary>
    public float Width { get; set => Set(ref field, Math.Clamp(value, 0, 12)); } = 4;
}
