namespace Engine;

/// <summary>A character of one face; all measures are fractions of the font size, seen from the base line, y up.</summary>
internal sealed class Letter
{
    /// <summary>Null where no installed font has the character: it takes room and shows nothing.</summary>
    public FontFace? Face { get; init; }
    public ushort Glyph { get; init; }
    public float Advance { get; init; }
    public Rect Ink { get; init; }
    public bool IsBlank => Ink.width <= 0;
}
