namespace Engine;

/// <summary>Draws a shadow of the text on the same node, under its outline.</summary>
public sealed class TextShadow() : TextEffect(new Color(0, 0, 0, 0.4f))
{
    public Vector2 Offset { get; set => Set(ref field, value); } = new(0, -3);
}
