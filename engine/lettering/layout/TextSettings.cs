namespace Engine;

/// <summary>Everything that decides where letters stand. With a width of 0, lines end only at line feeds.</summary>
internal readonly record struct TextSettings(Font Font, float Size, FontStyle Style, float Width, bool RichText, float LineSpacing);
