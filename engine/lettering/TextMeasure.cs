namespace Engine;

/// <summary>Measures texts, and remembers the results.</summary>
public static class TextMeasure
{
    const int Remembered = 4096;
    static readonly Dictionary<(string, TextSettings), Vector2> Sizes = [];
    static readonly TextLayout Layout = new();

    /// <summary>The room that a text takes, in the unit of the font size. A width of 0 never breaks lines.</summary>
    public static Vector2 Size(string text, Font? font, int size, FontStyle style = FontStyle.Normal, float width = 0, bool richText = true, float lineSpacing = 1) =>
        Size(text, new TextSettings(font.OrNull() ?? Font.Standard, size, style, width, richText, lineSpacing));

    internal static Vector2 Size(string text, in TextSettings settings)
    {
        if (Sizes.TryGetValue((text, settings), out var known)) return known;
        if (Sizes.Count >= Remembered) Sizes.Clear();
        Layout.Fill(text, settings);
        return Sizes[(text, settings)] = Layout.Size;
    }
}
