namespace Engine;

/// <summary>Plain lines of text over everything, for developers. Pixels from the top left.</summary>
public static class Overlay
{
    public static void Label(float x, float y, string text, Color color) { }

    internal static void Draw(DrawList list) { }
}
