namespace Engine;

/// <summary>How a text comes out: its font size, the room and number of its lines, and whether a word was longer than a line.</summary>
public readonly record struct TextFit(int FontSize, Vector2 Size, int Lines, bool BrokeWord);
