using System.Buffers.Binary;

namespace Quorin;

/// <summary>Numbers and text out of raw bytes.</summary>
public static class BytesExtMethod
{
    /// <summary>Little-endian.</summary>
    public static int ReadInt(this byte[] bytes, int pos) => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(pos));

    public static string ToHexString(this byte[] bytes) => Convert.ToHexString(bytes);
}
