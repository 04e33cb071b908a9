using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Ever smaller copies of a picture, for places where it is drawn much smaller than it is stored.</summary>
internal static class MipLevels
{
    /// <summary>The number of levels down to a copy of a single pixel, with the picture itself.</summary>
    public static int All(int width, int height) => BitOperations.Log2((uint)Math.Max(width, height)) + 1;

    /// <summary>The bytes that all levels take together.</summary>
    public static int Bytes(int width, int height, int levels)
    {
        var pixels = 0;
        for (var i = 0; i < levels; i++) pixels += Math.Max(1, width >> i) * Math.Max(1, height >> i);
        return pixels * 4;
    }

    /// <summary>Makes the smaller copies behind the picture, with which the memory begins.</summary>
    public static void Build(Memory<byte> all, int width, int height, int levels)
    {
        for (int i = 1, from = 0; i < levels; i++)
        {
            var (wide, high) = (Math.Max(1, width >> i - 1), Math.Max(1, height >> i - 1));
            Halve(all, from, wide, high, from + wide * high);
            from += wide * high;
        }
    }

    static void Halve(Memory<byte> all, int from, int width, int height, int to)
    {
        var (wide, high) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        var (right, up) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        Parallel.For(0, high, row =>
        {
            var pixels = MemoryMarshal.Cast<byte, uint>(all.Span);
            var source = from + row * 2 * width;
            for (var i = to + row * wide; i < to + (row + 1) * wide; i++, source += 2)
                pixels[i] = Mean(pixels[source], pixels[source + right], pixels[source + up], pixels[source + up + right]);
        });
    }

    /// <summary>The mean colour of four pixels. It adds two parts of the colour at a time, each with room for the sum of four.</summary>
    static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint parts = 0x00ff00ff, half = 0x00020002;
        var even = ((a & parts) + (b & parts) + (c & parts) + (d & parts) + half) >> 2 & parts;
        var odd = ((a >> 8 & parts) + (b >> 8 & parts) + (c >> 8 & parts) + (d >> 8 & parts) + half) >> 2 & parts;
        return even | odd << 8;
    }
}
