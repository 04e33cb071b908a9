namespace Engine;

/// <summary>A character of one font face. Its measures are fractions of the font size, from the base line, y up.</summary>
internal sealed class Letter
{
    /// <summary>The face that has the character; null when no font has it: then it takes room and shows nothing.</summary>
    public FontFace? Face { get; init; }
    public ushort Glyph { get; init; }
    public float Advance { get; init; }
    public Rect Ink { get; init; }
    public bool IsBlank => Ink.width <= 0;
}
