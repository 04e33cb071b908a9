namespace Engine;

/// <summary>Answers at once and remembers its answers.</summary>
public static class TextMeasure
{
    /// <summary>In the unit of the font size; a width of 0 means one line.</summary>
    public static Vector2 Size(string text, Font? font, int size, FontStyle style = FontStyle.Normal, float width = 0, bool richText = true, float lineSpacing = 1) => throw new NotImplementedException();
}
