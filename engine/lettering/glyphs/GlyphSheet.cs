using SkiaSharp;

namespace Engine;

/// <summary>Paper for one letter at a time.</summary>
internal static class GlyphSheet
{
    static SKBitmap? bitmap;
    static SKCanvas? canvas;

    /// <summary>Clean, and large enough for a shape with a clear margin of one pixel around it; its upper left corner lies at left and top.</summary>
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

    /// <summary>What was painted, margin included.</summary>
    public static ReadOnlySpan<byte> Row(int row, int width) => bitmap!.GetPixelSpan().Slice(row * bitmap.RowBytes, width + 2);
}
