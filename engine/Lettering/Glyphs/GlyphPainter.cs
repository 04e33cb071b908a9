using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Draws a letter, or the rim around a word, in white, with a clear margin of one pixel around it.</summary>
internal static class GlyphPainter
{
    const int Largest = GlyphPage.Size - 2;

    /// <summary>How far a rim reaches under its letters, in pixels: their soft edges need something behind them.</summary>
    const float Under = 0.75f;

    static readonly SKPaint Fill = new() { IsAntialias = true, Color = SKColors.White };
    static readonly SKPaint Line = new() { IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };
    static readonly SKPaint Hole = new() { IsAntialias = true, BlendMode = SKBlendMode.DstOut };
    static readonly List<(SKPath Path, float Bold)> paths = [];
    static SKBitmap? sheet;
    static SKCanvas? canvas;
    static Color32[] pixels = new Color32[64 * 64];
    static int pixelCount;

    /// <summary>What was painted last, row by row from the top, premultiplied.</summary>
    public static ReadOnlySpan<Color32> Pixels => pixels.AsSpan(0, pixelCount);

    /// <summary>The size stays 0 for letters without ink.</summary>
    public static Glyph Paint(FontFace face, in GlyphKey key)
    {
        using var path = Outline(face, key);
        if (path == null) return new();
        path.Transform(SKMatrix.CreateTranslation(key.Shift / 4f, 0));
        var bold = key.Bold ? Boldness(key) : 0;
        var glyph = Begin(path.TightBounds, bold / 2);
        canvas!.DrawPath(path, Fill);
        if (bold > 0) Draw(path, bold);
        End(glyph);
        return glyph;
    }

    /// <summary>One shape for the whole word, open where its letters stand: so neither shines through the other while a text fades.</summary>
    /// <param name="rim">In pixels.</param>
    /// <param name="open">Off: the letters are filled, too.</param>
    public static Glyph PaintRim(ReadOnlySpan<PenMark> word, float rim, bool open)
    {
        var bounds = SKRect.Empty;
        foreach (ref readonly var mark in word)
        {
            if (Outline(mark.Face, mark.Key) is not { } path) continue;
            path.Transform(SKMatrix.CreateTranslation(mark.Pen, 0));
            bounds = paths.Count == 0 ? path.TightBounds : SKRect.Union(bounds, path.TightBounds);
            paths.Add((path, mark.Key.Bold ? Boldness(mark.Key) : 0));
        }
        if (paths.Count == 0) return new();
        var glyph = Begin(bounds, rim + 1);
        foreach (var (path, bold) in paths)
        {
            Draw(path, rim * 2 + bold);
            canvas!.DrawPath(path, Fill);
        }
        if (open)
        {
            foreach (var (path, _) in paths) canvas!.DrawPath(path, Hole);
            foreach (var (path, _) in paths) Draw(path, Under * 2);
        }
        End(glyph);
        foreach (var (path, _) in paths) path.Dispose();
        paths.Clear();
        return glyph;
    }

    static SKPath? Outline(FontFace face, in GlyphKey key)
    {
        var path = face.Outline(key.Letter, key.Size / 4f);
        if (path == null || path.IsEmpty) return null;
        if (key.Italic) path.Transform(SKMatrix.CreateSkew(-0.2f, 0));
        return path;
    }

    /// <summary>A face without a bold sister is thickened by a line of its own colour.</summary>
    static float Boldness(in GlyphKey key) => key.Size / 4f * 0.045f;

    static void Draw(SKPath path, float width)
    {
        Line.StrokeWidth = width;
        canvas!.DrawPath(path, Line);
    }

    static Glyph Begin(SKRect bounds, float around)
    {
        bounds.Inflate(around, around);
        var (left, top) = ((int)MathF.Floor(bounds.Left), (int)MathF.Floor(bounds.Top));
        var glyph = new Glyph
        {
            Left = left,
            Top = top,
            Width = Math.Min(Largest, (int)MathF.Ceiling(bounds.Right) - left),
            Height = Math.Min(Largest, (int)MathF.Ceiling(bounds.Bottom) - top),
        };
        MakeRoom(glyph.Width + 2, glyph.Height + 2);
        canvas!.Save();
        canvas.ClipRect(new(0, 0, glyph.Width + 2, glyph.Height + 2));
        canvas.Clear();
        canvas.Translate(1 - left, 1 - top);
        return glyph;
    }

    static void End(Glyph glyph)
    {
        canvas!.Restore();
        var (width, height) = (glyph.Width + 2, glyph.Height + 2);
        pixelCount = width * height;
        if (pixels.Length < pixelCount) pixels = new Color32[pixelCount];
        var from = MemoryMarshal.Cast<byte, Color32>(sheet!.GetPixelSpan());
        for (var row = 0; row < height; row++)
            from.Slice(row * sheet.Width, width).CopyTo(pixels.AsSpan(row * width));
    }

    static void MakeRoom(int width, int height)
    {
        if (canvas != null && sheet!.Width >= width && sheet.Height >= height) return;
        var (oldWidth, oldHeight) = (sheet?.Width ?? 128, sheet?.Height ?? 128);
        canvas?.Dispose();
        sheet?.Dispose();
        sheet = new(new SKImageInfo(Math.Max(width, oldWidth), Math.Max(height, oldHeight), SKColorType.Rgba8888, SKAlphaType.Premul));
        canvas = new(sheet);
    }
}
