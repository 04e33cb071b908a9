using System.Text;

namespace Quorin;

/// <summary>
/// What the game's messages are written with, beside a writer's own operations: counts go by its Write7BitEncodedInt,
/// everything of several bytes begins with the lowest.
/// </summary>
public static class BinaryWriterExtMethod
{
    /// <summary>Its reader checks the length before it takes memory.</summary>
    public static void WriteLengthCheckedString(this BinaryWriter writer, string s)
    {
        writer.Write7BitEncodedInt(Encoding.UTF8.GetByteCount(s));
        writer.Write(Encoding.UTF8.GetBytes(s));
    }

    /// <summary>A local time crosses time zones: it is stored as the same moment in UTC.</summary>
    public static void Write(this BinaryWriter writer, DateTime value) => writer.Write(value.ToBinary());
    public static void Write(this BinaryWriter writer, TimeSpan value) => writer.Write(value.Ticks);

    public static void Write(this BinaryWriter writer, DateTimeOffset value)
    {
        writer.Write(value.Ticks);
        writer.Write(value.Offset.Ticks);
    }

    /// <summary>By its full name.</summary>
    public static void Write(this BinaryWriter writer, Type type) => writer.Write(type.FullName!);
}
