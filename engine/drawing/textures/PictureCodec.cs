/*
 * Converts picture files to raw RGBA bytes and back through SkiaSharp, and rearranges or rescales
 * such pixels in place. Textures keep the lowest row first, so they pair Decode and EncodePng with
 * FlipRows. Premultiply prepares colours for the graphics card, and Unpremultiply restores them
 * when code reads a stored picture.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Reads and writes picture files. Pixels begin with the top row, as in the files.</summary>
internal static class PictureCodec
{
    /// <summary>Reads a picture as four bytes a pixel, not premultiplied; null when the file is damaged.</summary>
    public static byte[]? Decode(byte[] file, out int width, out int height)
    {
        (width, height) = (0, 0);
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null) return null;
        // Skia converts whatever the file holds to this layout, so callers may cast the bytes to
        // Color32.
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = new byte[info.BytesSize];
        unsafe
        {
            // Skia writes through a bare pointer, so the array must not move meanwhile. A file
            // that is cut short also gives null, and the size stays 0.
            fixed (byte* start = pixels)
                if (codec.GetPixels(info, (nint)start) != SKCodecResult.Success)
                    return null;
        }
        (width, height) = (info.Width, info.Height);
        return pixels;
    }

    /// <summary>Writes a PNG file; the pixels are not premultiplied.</summary>
    public static byte[] EncodePng(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var image = SKImage.FromPixelCopy(info, pixels);
        using var file = image.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    public static void FlipRows(Span<byte> pixels, int rowBytes)
    {
        Span<byte> row = new byte[rowBytes];
        // The rows are swapped from both ends inwards; of three rows, the middle one stays. The
        // length must be a multiple of rowBytes.
        for (int low = 0, high = pixels.Length - rowBytes; low < high; low += rowBytes, high -= rowBytes)
        {
            pixels.Slice(low, rowBytes).CopyTo(row);
            pixels.Slice(high, rowBytes).CopyTo(pixels[low..]);
            row.CopyTo(pixels[high..]);
        }
    }

    public static void Premultiply(Span<Color32> pixels)
    {
        foreach (ref var pixel in pixels) pixel = pixel.Premultiplied();
    }

    public static void Unpremultiply(Span<Color32> pixels)
    {
        foreach (ref var pixel in pixels)
        {
            // Alpha 0 would divide by zero, and at 255 the colour is already right.
            if (pixel.a is 0 or 255) continue;
            var half = pixel.a / 2;
            pixel = new(Share(pixel.r, pixel.a, half), Share(pixel.g, pixel.a, half), Share(pixel.b, pixel.a, half), pixel.a);
        }

        // Half the alpha rounds to the nearest: part 50 at alpha 100 gives 12800 / 100 = 128. A
        // part above its alpha would exceed a byte, hence the limit of 255.
        static byte Share(int part, int alpha, int half) => (byte)Math.Min(255, (part * 255 + half) / alpha);
    }
}
