namespace Engine;

/// <summary>How canvas units of a text meet the pixels of the screen: letters are drawn at this scale and set on whole pixels.</summary>
internal readonly record struct PixelGrid(float Scale, Vector2 Origin)
{
    public static PixelGrid Of(Text text)
    {
        if (text.Canvas is not { } canvas) return new(1, default);
        var root = canvas.Root;
        var scale = root.ScaleFactor > 0 ? root.ScaleFactor : 1;

        // Dialogs open by growing and texts are drawn on the way: what counts is where they will stand, so scales below 1 are left out.
        var (place, zoom) = (Vector2.Zero, 1f);
        for (Transform? node = text.Transform; node is not null && node != root.Transform; node = node.Parent)
        {
            var position = node.LocalPosition;
            place += new Vector2(position.X, position.Y);
            zoom *= MathF.Abs(node.LocalScale.Y);
        }
        if (zoom > 1.05f) return new(scale * MathF.Min(4, MathF.Ceiling(zoom * 2) / 2), default);
        return new(scale, place * scale + new Vector2(Screen.Width, Screen.Height) / 2);
    }
}
