/*
 * Turns field values into bytes and back, with one cached pair of writer and reader per type.
 * WireLayout asks Of for each field's type; Make builds the pair for a new type from those of its
 * elements, or goes back to WireLayout for a record. Values then pass through WriteOptional and
 * ReadOptional, which must mirror each other, because one differing byte shifts all that follows.
 * Impossible counts, repeated keys and invalid times surface as EndOfStreamException, which
 * BinaryReader also throws when data runs out.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Text;

namespace Varnok.Protocol;

/// <summary>How values of one type are written and read: little-endian, without names or tags.</summary>
/// <param name="MinSize">The fewest bytes that a value is expected to take. A count of values that can't fit is refused at once.</param>
/// <param name="IsOptional">Whether the value may be missing, as records and collections may. A flag is written before it.</param>
sealed record WireValue(int MinSize, Action<BinaryWriter, object?> Write, Func<BinaryReader, object> Read, bool IsOptional = false)
{
    /// <summary>Whether this is a list of records, each of which may be missing.</summary>
    public bool HasRecords { get; private init; }

    /// <summary>Writes and reads texts. A missing one is sent as an empty one.</summary>
    public static readonly WireValue Text = new(1, WriteText, ReadText);

    /// <summary>
    /// Static fields are initialised from top to bottom, so this must stay below Text, or the entry
    /// for string would hold null.
    /// </summary>
    static readonly ConcurrentDictionary<Type, WireValue> values = new()
    {
        [typeof(string)] = Text,
        [typeof(bool)] = new(1, (writer, value) => writer.Write((bool)value!), reader => reader.ReadBoolean()),
        [typeof(int)] = new(4, (writer, value) => writer.Write((int)value!), reader => reader.ReadInt32()),
        [typeof(long)] = new(8, (writer, value) => writer.Write((long)value!), reader => reader.ReadInt64()),
        [typeof(float)] = new(4, (writer, value) => writer.Write((float)value!), reader => reader.ReadSingle()),

        // A time takes eight bytes, but client and server must both calculate with four.
        [typeof(DateTime)] = new(4, (writer, value) => writer.Write(((DateTime)value!).ToBinary()), reader => ReadTime(reader)),
    };

    /// <summary>
    /// The result is stored only after Make returns, so a record type that contained itself, even
    /// through a list, would recurse without end.
    /// </summary>
    public static WireValue Of(Type type) => values.GetOrAdd(type, Make);

    public int MinSizeAsField => IsOptional ? 1 : MinSize;

    public void WriteOptional(BinaryWriter writer, object? value)
    {
        // A missing list is the single byte 0, while an empty one is 1 for the flag and 0 for the
        // count.
        if (IsOptional) writer.Write(value != null);
        if (!IsOptional || value != null) Write(writer, value);
    }

    public object? ReadOptional(BinaryReader reader) => IsOptional && !reader.ReadBoolean() ? null : Read(reader);

    static WireValue Make(Type type)
    {
        // The cast unboxes, so it works only for enums whose underlying type is int.
        if (type.IsEnum) return new(4, (writer, value) => writer.Write((int)value!), reader => Enum.ToObject(type, reader.ReadInt32()));
        if (type.IsAssignableTo(typeof(IDictionary))) return MapOf(type);
        if (type.IsAssignableTo(typeof(IList)))
            return SequenceOf(type, (list, element) => ((IList)list).Add(element)) with { HasRecords = Of(type.GenericTypeArguments[0]).IsOptional };
        // A HashSet is no IList and has no untyped Add, so each element type needs its own line.
        if (type == typeof(HashSet<string>)) return SetOf<string>();
        if (type == typeof(HashSet<CostumeItem>)) return SetOf<CostumeItem>();
        if (type.Assembly != typeof(WireValue).Assembly) throw new NotSupportedException($"{type} has no form on the wire");

        // The constructor runs before the fields are read, so its defaults remain where a value
        // arrives as missing.
        var layout = WireLayout.Of(type);
        return new(
            layout.MinSize,
            (writer, record) => layout.Write(writer, record!),
            reader => layout.ReadInto(reader, Activator.CreateInstance(type)!),
            IsOptional: !type.IsValueType);
    }

    static WireValue SetOf<T>() => SequenceOf(typeof(HashSet<T>), (set, element) => ((HashSet<T>)set).Add((T)element!));

    static WireValue SequenceOf(Type type, Action<object, object?> add)
    {
        var element = Of(type.GenericTypeArguments[0]);
        return new(1, WriteAll, ReadAll, IsOptional: true);

        void WriteAll(BinaryWriter writer, object? sequence)
        {
            // The count is written first, but an IEnumerable doesn't tell it, so the elements are
            // gathered beforehand.
            var all = ((IEnumerable)sequence!).Cast<object?>().ToList();
            writer.Write7BitEncodedInt(all.Count);
            foreach (var each in all) element.WriteOptional(writer, each);
        }

        object ReadAll(BinaryReader reader)
        {
            var count = ReadCount(reader, element.MinSize);
            var sequence = Activator.CreateInstance(type)!;
            // A missing record enters a list as null; a set ignores duplicates and may end up
            // smaller than count.
            for (var i = 0; i < count; i++) add(sequence, element.ReadOptional(reader));
            return sequence;
        }
    }

    static WireValue MapOf(Type type)
    {
        var key = Of(type.GenericTypeArguments[0]);
        var value = Of(type.GenericTypeArguments[1]);
        return new(1, WriteAll, ReadAll, IsOptional: true);

        void WriteAll(BinaryWriter writer, object? map)
        {
            var entries = (IDictionary)map!;
            writer.Write7BitEncodedInt(entries.Count);
            foreach (DictionaryEntry entry in entries)
            {
                key.Write(writer, entry.Key);
                value.WriteOptional(writer, entry.Value);
            }
        }

        object ReadAll(BinaryReader reader)
        {
            var count = ReadCount(reader, key.MinSize + value.MinSize);
            var map = (IDictionary)Activator.CreateInstance(type)!;
            for (var i = 0; i < count; i++)
            {
                var read = key.Read(reader);
                // Add would throw an ArgumentException here, unlike the other errors of malformed
                // data.
                if (map.Contains(read)) throw new EndOfStreamException("A key stands twice in a dictionary.");
                map.Add(read, value.ReadOptional(reader));
            }
            return map;
        }
    }

    // The writer's own method for texts isn't used, because it follows the writer's encoding, which may throw at half a surrogate pair.
    static void WriteText(BinaryWriter writer, object? text)
    {
        // The length counts bytes, not characters: "é" is sent as 2 and then two bytes.
        var bytes = Encoding.UTF8.GetBytes((string?)text ?? "");
        writer.Write7BitEncodedInt(bytes.Length);
        writer.Write(bytes);
    }

    /// <summary>
    /// ReadBytes returns a shorter array at the end of the stream instead of throwing, so ReadCount
    /// checks the length first.
    /// </summary>
    static string ReadText(BinaryReader reader) => Encoding.UTF8.GetString(reader.ReadBytes(ReadCount(reader, entrySize: 1)));

    static DateTime ReadTime(BinaryReader reader)
    {
        try
        {
            return DateTime.FromBinary(reader.ReadInt64());
        }
        catch (ArgumentException error)
        {
            throw new EndOfStreamException("A time lies outside the calendar.", error);
        }
    }

    static int ReadCount(BinaryReader reader, int entrySize)
    {
        try
        {
            var count = reader.Read7BitEncodedInt();
            // Length and Position need a seekable stream.
            var bytesLeft = reader.BaseStream.Length - reader.BaseStream.Position;
            // With 100 bytes left, 25 entries of 4 bytes fit and 26 are refused. The product needs
            // long: as int, 1,073,741,824 such entries would wrap to 0 and pass.
            if (count >= 0 && (long)count * entrySize <= bytesLeft) return count;
            throw new EndOfStreamException($"{count} entries don't fit into {bytesLeft} bytes.");
        }
        catch (FormatException error)
        {
            throw new EndOfStreamException("Format_Bad7BitInt32", error);
        }
    }
}
