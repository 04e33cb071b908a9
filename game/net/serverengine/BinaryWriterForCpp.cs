/*
 * Turns values into the bytes that BinaryReaderForCpp reads back, so both must change together.
 * Strings, byte blocks and maps start with a four-byte count.
 */
using System.Text;

namespace TindralServerEngine;

/// <summary>Writes the little-endian values of control messages. The stream stays open after Dispose.</summary>
public sealed class BinaryWriterForCpp(Stream stream) : IDisposable
{
    readonly BinaryWriter writer = new(stream, Encoding.UTF8, leaveOpen: true);

    public void WriteBool(bool value) => writer.Write(value);
    public void WriteByte(byte value) => writer.Write(value);
    public void WriteInt32(int value) => writer.Write(value);
    public void WriteUInt32(uint value) => writer.Write(value);
    public void WriteInt64(long value) => writer.Write(value);
    public void WriteRaw(ReadOnlySpan<byte> bytes) => writer.Write(bytes);
    /// <summary>
    /// The length counts UTF-8 bytes, not characters: "é" is written as 2 and two bytes.
    /// </summary>
    public void WriteString(string text) => WriteSized(Encoding.UTF8.GetBytes(text));

    public void WriteSized(ReadOnlySpan<byte> bytes)
    {
        WriteInt32(bytes.Length);
        WriteRaw(bytes);
    }

    /// <summary>
    /// Null becomes a single 0 byte; an empty string becomes 1 and a zero length, so the two stay
    /// distinct.
    /// </summary>
    public void WriteOptionalString(string? text)
    {
        WriteBool(text != null);
        if (text != null) WriteString(text);
    }

    public void WriteMap(Dictionary<string, string> map)
    {
        // Counts pairs, not strings.
        WriteInt32(map.Count);
        foreach (var (key, value) in map)
        {
            WriteString(key);
            WriteString(value);
        }
    }

    public void Dispose() => writer.Dispose();
}
