namespace Engine;

/// <summary>All that decides where letters stand. A width of 0 means that lines only end at line feeds.</summary>
internal readonly record struct TextSettings(Font Font, float Size, FontStyle Style, float Width, bool RichText, float LineSpacing);
