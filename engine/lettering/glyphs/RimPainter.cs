namespace Engine;

/// <summary>
/// Joins the rims of a word's letters into one shape with gaps where the letters stand, so that neither shines through the other
/// while a text fades. Rims of single letters are remembered, since counters and clocks make ever new words of the same few.
/// </summary>
internal static class RimPainter
{
    /// <summary>How far a rim reaches under its letters, in pixels, as their soft edges need something behind them.</summary>
    const float Under = 0.75f;
    const int Remembered = 1000;

    static readonly Dictionary<(GlyphKey Key, float Rim), (GlyphMask Outer, GlyphMask Inner)> Letters = [];
    static byte[] outer = [], inner = [];

    /// <param name="rim">The width of the rim in pixels.</param>
    /// <param name="open">Whether the shape has gaps where the letters stand; otherwise it is filled.</param>
    public static Glyph Paint(ReadOnlySpan<PenMark> word, float rim, bool open)
    {
        var (left, top, right, bottom) = (int.MaxValue, int.MaxValue, int.MinValue, int.MinValue);
        foreach (ref readonly var mark in word)
        {
            var shape = ShapeOf(mark, rim).Outer;
            if (shape.Width == 0) continue;
            var x = (int)MathF.Floor(mark.Pen) + shape.Left;
            (left, right) = (Math.Min(left, x), Math.Max(right, x + shape.Width));
            (top, bottom) = (Math.Min(top, shape.Top), Math.Max(bottom, shape.Top + shape.Height));
        }
        if (right <= left) return new();

        var glyph = new Glyph { Left = left, Top = top, Width = Math.Min(right - left, GlyphPage.Size - 2), Height = Math.Min(bottom - top, GlyphPage.Size - 2) };
        var size = (glyph.Width + 2) * (glyph.Height + 2);
        if (outer.Length < size) (outer, inner) = (new byte[size], new byte[size]);
        Array.Clear(outer, 0, size);
        Array.Clear(inner, 0, size);
        foreach (ref readonly var mark in word)
        {
            var shape = ShapeOf(mark, rim);
            var x = (int)MathF.Floor(mark.Pen) - left;
            Join(shape.Outer, outer, x, glyph);
            if (open) Join(shape.Inner, inner, x, glyph);
        }
        GlyphPainter.Show(outer.AsSpan(0, size), inner.AsSpan(0, size));
        return glyph;
    }

    static (GlyphMask Outer, GlyphMask Inner) ShapeOf(in PenMark mark, float rim)
    {
        var key = mark.Key.At(mark.Pen);
        if (Letters.TryGetValue((key, rim), out var known)) return known;
        if (Letters.Count >= Remembered) Letters.Clear();
        return Letters[(key, rim)] =
            (GlyphPainter.PaintMask(mark.Face, key, rim, inner: false), GlyphPainter.PaintMask(mark.Face, key, Under, inner: true));
    }

    /// <summary>Adds a shape, with the stronger of both values in every pixel, so that there is no seam where rims meet.</summary>
    static void Join(in GlyphMask shape, byte[] into, int x, Glyph glyph)
    {
        if (shape.Width == 0) return;
        var (stride, own) = (glyph.Width + 2, shape.Width + 2);
        var (column, line) = (x + shape.Left, shape.Top - glyph.Top);
        var width = Math.Min(own, stride - column);
        for (var row = 0; row < shape.Height + 2 && row + line < glyph.Height + 2; row++)
        {
            var from = shape.Alpha.AsSpan(row * own, width);
            var to = into.AsSpan((row + line) * stride + column, width);
            var i = 0;
            for (; i <= from.Length - Vector<byte>.Count; i += Vector<byte>.Count)
                Vector.Max(new Vector<byte>(from[i..]), new Vector<byte>(to[i..])).CopyTo(to[i..]);
            for (; i < from.Length; i++) to[i] = Math.Max(from[i], to[i]);
        }
    }
}
