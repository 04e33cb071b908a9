namespace Engine;

/// <summary>Turns a laid out text into quads, one layer at a time: shadow, rim, letters.</summary>
internal readonly struct TextBrush(MeshBuilder mesh, TextLayout layout, TextPlace place, PixelGrid grid, List<Glyph> taken)
{
    /// <summary>From this height on, half a pixel to the left or right cannot be seen.</summary>
    const float Large = 48;

    /// <param name="own">Tags may give letters a colour of their own.</param>
    public void Draw(Color color, bool own, float rim, Vector2 offset)
    {
        var plain = (Color32)color;
        var rimPixels = (ushort)MathF.Round(rim * grid.Scale * 4);
        foreach (ref readonly var line in layout.Lines[..place.LineCount])
        {
            var x = place.LineStart(line) + offset.X;
            var y = Snap((place.Top - line.Baseline + offset.Y) * grid.Scale, grid.Origin.Y);
            foreach (ref readonly var letter in layout.Letters[line.Start..line.End])
            {
                if (letter.Letter.IsBlank || letter.Letter.Face is not { } face) continue;
                Color32 tint = own && letter.Look.Color is { } tagged ? (Color32)((Color)tagged * new Color(1, 1, 1, color.a)) : plain;
                Draw(letter, face, (x + letter.X) * grid.Scale, y, rimPixels, tint);
            }
        }
    }

    void Draw(in PlacedLetter letter, FontFace face, float x, float y, ushort rim, Color32 color)
    {
        var size = letter.Look.Size * grid.Scale;
        var steps = size < Large ? 4 : 1;
        var pen = MathF.Floor((x + grid.Origin.X) * steps + 0.5f) / steps;
        var whole = MathF.Floor(pen);
        var key = new GlyphKey(
            face.Id, letter.Letter.Glyph, (ushort)Math.Clamp(MathF.Round(size * 4), 1, ushort.MaxValue), rim,
            (byte)((pen - whole) * 4), letter.Look.Bold && !face.IsBold, letter.Look.Italic);
        var glyph = GlyphAtlas.Take(face, key);
        taken.Add(glyph);
        if (glyph.Page == null) return;

        // One pixel more on each side, so that edges stay soft when the text is turned or moves between pixels.
        var left = whole - grid.Origin.X + glyph.Left - 1;
        var top = y - glyph.Top + 1;
        var area = new Rect(left / grid.Scale, (top - glyph.Height - 2) / grid.Scale, (glyph.Width + 2) / grid.Scale, (glyph.Height + 2) / grid.Scale);
        mesh.Texture = glyph.Page.Texture;
        mesh.Quad(area, glyph.UV, color);
    }

    static float Snap(float value, float origin) => MathF.Floor(value + origin + 0.5f) - origin;
}
