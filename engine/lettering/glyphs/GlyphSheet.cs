using SkiaSharp;

namespace Engine;

/// <summary>The bitmap on which letters are painted, one at a time.</summary>
internal static class GlyphSheet
{
    static SKBitmap? bitmap;
    static SKCanvas? canvas;

    /// <summary>Gives a clean canvas for a shape, with a margin of one pixel; the shape's upper left corner is at left and top.</summary>
    public static SKCanvas Begin(int left, int top, int width, int height)
    {
        if (canvas == null || bitmap!.Width < width + 2 || bitmap.Height < height + 2)
        {
            var (oldWidth, oldHeight) = (bitmap?.Width ?? 128, bitmap?.Height ?? 128);
            canvas?.Dispose();
            bitmap?.Dispose();
            bitmap = new(new SKImageInfo(Math.Max(width + 2, oldWidth), Math.Max(height + 2, oldHeight), SKColorType.Alpha8, SKAlphaType.Premul));
            canvas = new(bitmap);
        }
        canvas.ResetMatrix();
        canvas.Clear();
        canvas.Translate(1 - left, 1 - top);
        return canvas;
    }

    /// <summary>A row of what was painted, with its margin.</summary>
    public static ReadOnlySpan<byte> Row(int row, int width) => bitmap!.GetPixelSpan().Slice(row * bitmap.RowBytes, width + 2);
}
