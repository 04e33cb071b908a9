namespace Engine;

/// <summary>A shadow of the text beside it, under its outline.</summary>
public sealed class TextShadow : TextEffect
{
    Color color = new(0, 0, 0, 0.4f);
    Vector2 offset = new(0, -3);

    public Color Color { get => color; set => Set(ref color, value); }
    public Vector2 Offset { get => offset; set => Set(ref offset, value); }
}
