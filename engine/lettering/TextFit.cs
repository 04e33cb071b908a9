namespace Engine;

/// <summary>How a text comes out: the font size that it took, the room that its lines need, and whether a word was longer than a line.</summary>
public readonly record struct TextFit(int FontSize, Vector2 Size, int Lines, bool BrokeWord);
