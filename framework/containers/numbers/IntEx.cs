/*
 * Assembles signed 32-bit integers from four bytes, given singly with the highest first or in an
 * array with the lowest first.
 */
using System.Buffers.Binary;

namespace Quorin;

/// <summary>Builds signed integers from bytes.</summary>
public static class IntEx
{
    /// <summary>
    /// The highest byte supplies the sign bit: 0xFF, 0xFF, 0xFF, 0xFE gives -2.
    /// </summary>
    public static int FromByte(byte b3, byte b2, byte b1, byte b0) => b3 << 24 | b2 << 16 | b1 << 8 | b0;

    /// <summary>Reads four bytes at the offset as a little-endian integer.</summary>
    public static int FromBytes(byte[] buf, int offset)
    {
        if (buf.Length < offset + 4)
            throw new ArgumentException($"buf.Length is not enough 4: {buf.Length} / {offset}");
        return BinaryPrimitives.ReadInt32LittleEndian(buf.AsSpan(offset));
    }

    public static int FromBytes(byte[] buf)
    {
        if (buf.Length != 4)
            throw new ArgumentException($"buf.Length should be 4: {buf.Length}");
        return BinaryPrimitives.ReadInt32LittleEndian(buf);
    }
}
