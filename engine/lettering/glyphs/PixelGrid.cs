namespace Engine;

/// <summary>Turns a text's canvas units into screen pixels, so that letters are drawn in their final size, on whole pixels.</summary>
internal readonly record struct PixelGrid(float Scale, Vector2 Origin)
{
    public static PixelGrid Of(Text text)
    {
        if (text.Canvas is not { } canvas) return new(1, default);
        var root = canvas.Root;
        var scale = root.ScaleFactor > 0 ? root.ScaleFactor : 1;

        // Dialogs grow while they open, and their texts are drawn on the way. Scales below 1 are left out, as only the final size counts.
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
