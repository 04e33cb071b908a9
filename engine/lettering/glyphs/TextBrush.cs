namespace Engine;

/// <summary>Turns a laid out text into quads, one layer at a time: shadow, rim, letters.</summary>
internal readonly struct TextBrush(MeshBuilder mesh, TextLayout layout, TextPlace place, PixelGrid grid, List<Glyph> taken)
{
    /// <summary>The letter height in pixels from which on letters stand on whole pixels, as half a pixel cannot be seen there.</summary>
    const float Large = 48;

    /// <summary>The width in pixels after which rims are cut in a text without blanks.</summary>
    const float LongestWord = 600;

    static PenMark[] word = new PenMark[32];

    /// <param name="own">Whether letters may have colours of their own, given by tags.</param>
    public void DrawLetters(Color color, bool own, Vector2 offset = default)
    {
        var plain = (Color32)color;
        foreach (ref readonly var line in layout.Lines[..place.LineCount])
        {
            var x = place.LineStart(line) + offset.X;
            var y = Baseline(line, offset.Y);
            foreach (ref readonly var letter in layout.Letters[line.Start..line.End])
            {
                if (letter.Letter.IsBlank || letter.Letter.Face is not { } face) continue;
                Color32 tint = own && letter.Look.Color is { } tagged ? (Color32)((Color)tagged * new Color(1, 1, 1, color.a)) : plain;
                var pen = Pen(letter, x);
                var key = KeyOf(letter, face).At(pen);
                Put(GlyphAtlas.Find(key) ?? GlyphAtlas.Add(key, GlyphPainter.Paint(face, key)), MathF.Floor(pen), y, tint);
            }
        }
    }

    /// <param name="open">Whether the rims leave out what the letters cover.</param>
    public void DrawRims(Color color, float rim, bool open, Vector2 offset = default)
    {
        var shift = MathF.Round(offset.X * grid.Scale);
        foreach (ref readonly var line in layout.Lines[..place.LineCount])
        {
            var x = place.LineStart(line);
            var y = Baseline(line, offset.Y);
            var (count, start) = (0, 0f);
            for (var i = line.Start; i <= line.End; i++)
            {
                var isBlank = i == line.End || layout.Letters[i].Letter.IsBlank;
                if (count > 0 && (isBlank || Pen(layout.Letters[i], x) - start > LongestWord))
                {
                    PutRim(word.AsSpan(0, count), rim * grid.Scale, open, start + shift, y, color);
                    count = 0;
                }
                if (isBlank || layout.Letters[i].Letter.Face is not { } face) continue;
                var pen = Pen(layout.Letters[i], x);
                if (count == 0) start = MathF.Floor(pen);
                if (count == word.Length) Array.Resize(ref word, count * 2);
                word[count++] = new(face, KeyOf(layout.Letters[i], face), pen - start);
            }
        }
    }

    void PutRim(ReadOnlySpan<PenMark> marks, float rim, bool open, float x, float y, Color32 color)
    {
        var steps = MathF.Max(1, MathF.Round(rim * GlyphKey.Steps));
        var hash = PenMark.Mix(PenMark.FirstHash, (ulong)steps << 1 | (open ? 1u : 0));
        foreach (ref readonly var mark in marks) hash = mark.MixInto(hash);
        var key = new GlyphKey(-1, 0, 0, 0, Bold: false, Italic: false, hash);
        Put(GlyphAtlas.Find(key) ?? GlyphAtlas.Add(key, RimPainter.Paint(marks, steps / GlyphKey.Steps, open)), x, y, color);
    }

    void Put(Glyph glyph, float x, float y, Color32 color)
    {
        taken.Add(glyph);
        if (glyph.Page == null) return;

        // One pixel more on each side, so that edges stay soft when the text is turned or moves between pixels.
        var left = x - grid.Origin.X + glyph.Left - 1;
        var top = y - glyph.Top + 1;
        var area = new Rect(left / grid.Scale, (top - glyph.Height - 2) / grid.Scale, (glyph.Width + 2) / grid.Scale, (glyph.Height + 2) / grid.Scale);
        mesh.Texture = glyph.Page.Texture;
        mesh.Quad(area, glyph.UV, color);
    }

    GlyphKey KeyOf(in PlacedLetter letter, FontFace face) => new(
        face.Id, letter.Letter.Glyph, (ushort)Math.Clamp(MathF.Round(letter.Look.Size * grid.Scale * GlyphKey.Steps), 1, ushort.MaxValue),
        0, letter.Look.Bold && !face.IsBold, letter.Look.Italic);

    /// <summary>The pen's place in screen pixels: whole ones for large letters; small ones have steps, or their gaps look uneven.</summary>
    float Pen(in PlacedLetter letter, float lineStart)
    {
        var steps = letter.Look.Size * grid.Scale < Large ? GlyphKey.Steps : 1;
        return MathF.Floor(((lineStart + letter.X) * grid.Scale + grid.Origin.X) * steps + 0.5f) / steps;
    }

    /// <summary>The height of a line's base line, always on a whole pixel of the screen.</summary>
    float Baseline(in TextLine line, float offset) =>
        MathF.Floor((place.Top - line.Baseline + offset) * grid.Scale + grid.Origin.Y + 0.5f) - grid.Origin.Y;
}
