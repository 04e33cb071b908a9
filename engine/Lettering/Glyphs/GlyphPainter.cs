using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Draws one letter in white, with a clear margin of one pixel around it.</summary>
internal static class GlyphPainter
{
    const int Largest = GlyphPage.Size - 2;
    static readonly SKPaint Paintbrush = new() { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
    static SKBitmap? sheet;
    static SKCanvas? canvas;
    static Color32[] pixels = new Color32[64 * 64];
    static int pixelCount;

    /// <summary>What was painted last, row by row from the top, premultiplied.</summary>
    public static ReadOnlySpan<Color32> Pixels => pixels.AsSpan(0, pixelCount);

    /// <summary>Fills in size and place; the size stays 0 for letters without ink.</summary>
    public static void Paint(FontFace face, in GlyphKey key, Glyph glyph)
    {
        var size = key.Size / 4f;
        using var path = face.Outline(key.Letter, size);
        if (path == null || path.IsEmpty) return;
        if (key.Italic) path.Transform(SKMatrix.CreateSkew(-0.2f, 0));

        // A face without a bold sister is thickened by a thin line of its own colour.
        var line = key.Rim / 2f + (key.Bold ? size * 0.045f : 0);
        var bounds = path.TightBounds;
        bounds.Offset(key.Shift / 4f, 0);
        bounds.Inflate(line / 2, line / 2);
        glyph.Left = (int)MathF.Floor(bounds.Left);
        glyph.Top = (int)MathF.Floor(bounds.Top);
        glyph.Width = Math.Min(Largest, (int)MathF.Ceiling(bounds.Right) - glyph.Left);
        glyph.Height = Math.Min(Largest, (int)MathF.Ceiling(bounds.Bottom) - glyph.Top);

        var (width, height) = (glyph.Width + 2, glyph.Height + 2);
        var drawing = CanvasFor(width, height);
        drawing.Save();
        drawing.ClipRect(new(0, 0, width, height));
        drawing.Clear();
        drawing.Translate(1 - glyph.Left + key.Shift / 4f, 1 - glyph.Top);
        Paintbrush.Style = line > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        Paintbrush.StrokeWidth = line;
        drawing.DrawPath(path, Paintbrush);
        drawing.Restore();
        CopyPixels(width, height);
    }

    static SKCanvas CanvasFor(int width, int height)
    {
        if (canvas != null && sheet!.Width >= width && sheet.Height >= height) return canvas;
        var (oldWidth, oldHeight) = (sheet?.Width ?? 128, sheet?.Height ?? 128);
        canvas?.Dispose();
        sheet?.Dispose();
        sheet = new(new SKImageInfo(Math.Max(width, oldWidth), Math.Max(height, oldHeight), SKColorType.Rgba8888, SKAlphaType.Premul));
        return canvas = new(sheet);
    }

    static void CopyPixels(int width, int height)
    {
        pixelCount = width * height;
        if (pixels.Length < pixelCount) pixels = new Color32[pixelCount];
        var from = MemoryMarshal.Cast<byte, Color32>(sheet!.GetPixelSpan());
        for (var row = 0; row < height; row++)
            from.Slice(row * sheet.Width, width).CopyTo(pixels.AsSpan(row * width));
    }
}
