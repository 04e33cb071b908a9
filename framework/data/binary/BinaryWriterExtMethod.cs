using System.Text;

namespace Quorin;

/// <summary>
/// Writes the types that messages contain and a <see cref="BinaryWriter"/> can't write. Values of several bytes begin with the lowest one.
/// For counts, use the writer's own <c>Write7BitEncodedInt</c>.
/// </summary>
public static class BinaryWriterExtMethod
{
    /// <summary>Writes a text after its length, which the reader checks before it takes memory.</summary>
    public static void WriteLengthCheckedString(this BinaryWriter writer, string s)
    {
        writer.Write7BitEncodedInt(Encoding.UTF8.GetByteCount(s));
        writer.Write(Encoding.UTF8.GetBytes(s));
    }

    /// <summary>Writes a date and time. A local time is stored in UTC, so that it is the same moment in another time zone.</summary>
    public static void Write(this BinaryWriter writer, DateTime value) => writer.Write(value.ToBinary());
    public static void Write(this BinaryWriter writer, TimeSpan value) => writer.Write(value.Ticks);

    public static void Write(this BinaryWriter writer, DateTimeOffset value)
    {
        writer.Write(value.Ticks);
        writer.Write(value.Offset.Ticks);
    }

    /// <summary>Writes the full name of a type.</summary>
    public static void Write(this BinaryWriter writer, Type type) => writer.Write(type.FullName!);
}
