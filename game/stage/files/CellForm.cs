using System.Globalization;
using Newtonsoft.Json;
using Varnok.Model;

namespace Varnok;

/// <summary>Reads and writes the special values of stage files, such as maps whose cells and values alternate in one flat array.</summary>
static class CellForm
{
    public static void CellMap<T>(this SavedMembers file, string key, Dictionary<PointI, T> map, SavedMembers.Record<T> value, bool isRequired = true)
    {
        if (file.Writer is { } writer)
        {
            writer.StartArrayProperty(key);
            foreach (var (cell, entry) in map)
            {
                var copy = entry;
                writer.Value(cell);
                value(file, ref copy);
            }
            writer.EndArray();
            return;
        }
        map.Clear();
        if (file.Reader is not { } reader) return;
        if (isRequired) reader.StartArrayProperty(key);
        else if (!reader.TryStartArrayProperty(key)) return;
        while (!reader.TryEndArray())
        {
            reader.Value(out PointI cell);
            T entry = default!;
            value(file, ref entry);
            map.Add(cell, entry);
        }
    }

    public static void RequiredNumber<T>(this SavedMembers file, string key, ref T field) where T : struct, Enum
    {
        file.Writer?.PropertyName(key);
        file.Reader?.PropertyName(key);
        Number(file, ref field);
    }

    public static void Plain<T>(SavedMembers file, ref T value)
    {
        file.Writer?.Value(value);
        if (file.Reader == null) return;
        file.Reader.Value(out T? found);
        value = found!;
    }

    /// <summary>Reads or writes an enumeration as a number, even one that it doesn't define.</summary>
    public static void Number<T>(SavedMembers file, ref T value) where T : struct, Enum
    {
        file.Writer?.ValueEnumInt(value);
        file.Reader?.ValueEnumInt(out value);
    }

    /// <summary>Reads a number that may stand in quotes, and writes it without.</summary>
    public static void Lenient(SavedMembers file, ref int value)
    {
        file.Writer?.Value(value);
        if (file.Reader == null) return;
        if (file.Reader.Value == null && file.Reader.TokenType != JsonToken.Null) file.Reader.Value(out value);
        value = Convert.ToInt32(file.Reader.Value, CultureInfo.InvariantCulture);
        file.Reader.DropValue();
    }

    /// <summary>Reads or writes a value that is an object.</summary>
    public static void Item<T>(this SavedMembers file, ref T value, SavedMembers.Record<T> members) where T : new()
    {
        file.Writer?.StartObject();
        file.Reader?.StartObject();
        if (file.Reader != null) value = new();
        members(file, ref value);
        file.Writer?.EndObject();
        file.Reader?.EndObject();
    }

    /// <summary>Reads or writes a value that is an array, whose items follow one another, each in its own form.</summary>
    public static SavedMembers.Record<List<T>> ListOf<T>(SavedMembers.Record<T> item) where T : new() => (file, ref list) =>
    {
        file.Writer?.StartArray();
        file.Reader?.StartArray();
        if (file.Reader != null)
        {
            list = [];
            while (!file.Reader.TryEndArray())
            {
                var entry = new T();
                item(file, ref entry);
                list.Add(entry);
            }
            return;
        }
        foreach (var entry in list)
        {
            var copy = entry;
            item(file, ref copy);
        }
        file.Writer?.EndArray();
    };
}
