using System.Buffers.Binary;

namespace Quorin;

/// <summary>Reads numbers from raw bytes, and prints bytes as text.</summary>
public static class BytesExtMethod
{
    /// <summary>Reads four bytes at <paramref name="pos"/> as a little-endian integer.</summary>
    public static int ReadInt(this byte[] bytes, int pos) => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(pos));

    public static string ToHexString(this byte[] bytes) => Convert.ToHexString(bytes);
}
