using SkiaSharp;

namespace Engine;

/// <summary>Paints a letter in white, with a clear margin of one pixel around it.</summary>
internal static class GlyphPainter
{
    const int Largest = GlyphPage.Size - 2;

    /// <summary>How far italic letters lean, and the width of the line that thickens bold ones, both as parts of the font size.</summary>
    const float Slant = 0.2f, BoldLine = 0.045f;

    static readonly SKPaint Fill = new() { IsAntialias = true };
    static readonly SKPaint Thick = new() { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round };
    static readonly SKPaint Rubber = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, BlendMode = SKBlendMode.DstOut };

    static Color32[] pixels = new Color32[64 * 64];
    static int pixelCount;

    /// <summary>The pixels painted last, row by row from the top, premultiplied.</summary>
    public static ReadOnlySpan<Color32> Pixels => pixels.AsSpan(0, pixelCount);

    /// <summary>Paints a letter. For one without ink, width and height stay 0.</summary>
    public static Glyph Paint(FontFace face, in GlyphKey key)
    {
        var mask = PaintMask(face, key, 0, inner: false);
        var glyph = new Glyph { Left = mask.Left, Top = mask.Top, Width = mask.Width, Height = mask.Height };
        if (mask.Width > 0) Show(mask.Alpha, default);
        return glyph;
    }

    /// <summary>Takes over a picture made elsewhere, without the places that <paramref name="cover"/> covers.</summary>
    public static void Show(ReadOnlySpan<byte> alpha, ReadOnlySpan<byte> cover)
    {
        pixelCount = alpha.Length;
        if (pixels.Length < pixelCount) pixels = new Color32[pixelCount];
        for (var i = 0; i < alpha.Length; i++)
        {
            var value = cover.IsEmpty ? alpha[i] : (byte)(alpha[i] * (255 - cover[i]) / 255);
            pixels[i] = new(value, value, value, value);
        }
    }

    /// <param name="around">Pixels by which the shape is wider than the letter.</param>
    /// <param name="inner">Whether the shape is narrower than the letter instead.</param>
    public static GlyphMask PaintMask(FontFace face, in GlyphKey key, float around, bool inner)
    {
        using var path = face.Outline(key.Letter, key.PixelSize);
        if (path == null || path.IsEmpty) return default;
        if (key.Italic) path.Transform(SKMatrix.CreateSkew(-Slant, 0));
        path.Transform(SKMatrix.CreateTranslation(key.PixelShift, 0));

        // Letters of a face without a bold sister are thickened by a line of their own colour.
        var line = (key.Bold ? key.PixelSize * BoldLine : 0) + (inner ? 0 : around * 2);
        var bounds = path.TightBounds;
        bounds.Inflate(line / 2, line / 2);
        var (left, top) = ((int)MathF.Floor(bounds.Left), (int)MathF.Floor(bounds.Top));
        var width = Math.Min(Largest, (int)MathF.Ceiling(bounds.Right) - left);
        var height = Math.Min(Largest, (int)MathF.Ceiling(bounds.Bottom) - top);

        var canvas = GlyphSheet.Begin(left, top, width, height);
        Thick.StrokeWidth = line;
        canvas.DrawPath(path, line > 0 ? Thick : Fill);
        if (inner)
        {
            Rubber.StrokeWidth = around * 2;
            canvas.DrawPath(path, Rubber);
        }
        var alpha = new byte[(width + 2) * (height + 2)];
        for (var row = 0; row < height + 2; row++) GlyphSheet.Row(row, width).CopyTo(alpha.AsSpan(row * (width + 2)));
        return new(left, top, width, height, alpha);
    }
}

/// <summary>The shape of a letter, with a clear margin of one pixel around it. Left and top are measured from the pen, y down.</summary>
internal readonly record struct GlyphMask(int Left, int Top, int Width, int Height, byte[] Alpha);
