using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Quorin;

/// <summary>Reads what <see cref="BinaryWriterExtMethod"/> writes. Checks lengths first, as data from outside may be wrong.</summary>
public static class BinaryReaderExtMethod
{
    public static string ReadLengthCheckedString(this BinaryReader reader)
    {
        var length = reader.Read7BitEncodedInt();
        if (length == 0) return "";
        if (length < 0 || length > reader.GetLengthLeft()) reader.ThrowEndOfStream();
        return Encoding.UTF8.GetString(reader.ReadBytes(length));
    }

    /// <summary>How many bytes are left. Before creating a list, check that so many elements of the smallest size can follow.</summary>
    public static long GetLengthLeft(this BinaryReader reader) => reader.BaseStream.Length - reader.BaseStream.Position;

    /// <summary>Throws an exception, after going to the end of the data so that nothing more can be read.</summary>
    [DoesNotReturn]
    public static void ThrowEndOfStream(this BinaryReader reader)
    {
        reader.BaseStream.Seek(0, SeekOrigin.End);
        throw new EndOfStreamException();
    }

    public static DateTime ReadDateTime(this BinaryReader reader) => DateTime.FromBinary(reader.ReadInt64());
    public static TimeSpan ReadTimeSpan(this BinaryReader reader) => new(reader.ReadInt64());
    public static DateTimeOffset ReadDateTimeOffset(this BinaryReader reader) => new(reader.ReadInt64(), reader.ReadTimeSpan());

    /// <summary>Reads the full name of a type; null when it is neither a type of the framework nor of the platform.</summary>
    public static Type? ReadType(this BinaryReader reader)
    {
        var name = reader.ReadString();
        return typeof(GameSystem).Assembly.GetType(name) ?? Type.GetType(name);
    }

    /// <summary>Reads a text from a buffer of fixed size, in which the text ends at the first zero.</summary>
    public static string ReadCBufferedString(this BinaryReader reader, int bufferSize)
    {
        var text = Encoding.ASCII.GetString(reader.ReadBytes(bufferSize));
        return text.IndexOf('\0') is >= 0 and var end ? text[..end] : text;
    }

    /// <summary>Reads a 32-bit count of characters, and then these characters.</summary>
    public static string ReadCCountedString(this BinaryReader reader)
    {
        var count = reader.ReadUInt32();
        if (count > reader.GetLengthLeft()) reader.ThrowEndOfStream();
        return new(reader.ReadChars((int)count));
    }
}
