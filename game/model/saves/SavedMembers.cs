using Newtonsoft.Json;

namespace Varnok.Model;

/// <summary>
/// Names the members of a save file once for reading, writing and clearing, so that the three can't drift apart. Members are only found in
/// the order in which they are written.
/// </summary>
readonly struct SavedMembers
{
    public readonly JsonReader? Reader;
    public readonly JsonWriter? Writer;

    /// <summary>Neither reads nor writes, but gives every member the value that it has when a file lacks it.</summary>
    public SavedMembers() { }

    public SavedMembers(JsonReader reader) => Reader = reader;

    public SavedMembers(JsonWriter writer) => Writer = writer;

    /// <summary>Names the members of one record of a list.</summary>
    public delegate void Record<T>(SavedMembers file, ref T record);

    /// <param name="absent">The value when an older file lacks the member, or holds something else there.</param>
    public void Value<T>(string key, ref T field, T? absent = default)
    {
        if (Writer != null) Writer.PropertyName(key).Value(field);
        else if (Reader != null && Reader.TryProperty(key, out T? value)) field = value!;
        else field = absent!;
    }

    /// <summary>Handles a member without which the file counts as damaged.</summary>
    public void Required<T>(string key, ref T field)
    {
        if (Reader == null) Value(key, ref field);
        else
        {
            Reader.Property(key, out T? value);
            field = value!;
        }
    }

    /// <summary>Handles a time, which is saved as its 64 bits, kind included.</summary>
    public void Value(string key, ref DateTime field)
    {
        var bits = field.ToBinary();
        Value(key, ref bits);
        if (Writer == null) field = DateTime.FromBinary(bits);
    }

    public void Required(string key, ref DateTime field)
    {
        var bits = field.ToBinary();
        Required(key, ref bits);
        if (Writer == null) field = DateTime.FromBinary(bits);
    }

    /// <summary>Handles a span, which is saved as its number of ticks.</summary>
    public void Value(string key, ref TimeSpan field)
    {
        var ticks = field.Ticks;
        Value(key, ref ticks);
        if (Writer == null) field = new(ticks);
    }

    public void EnumName<T>(string key, ref T field) where T : struct, Enum
    {
        if (Writer != null) Writer.PropertyEnum(key, field);
        else if (Reader != null) Reader.PropertyEnum(key, out field);
    }

    public void EnumNumber<T>(string key, ref T field) where T : struct, Enum
    {
        var number = BitConvert.Enum32ToInt(field);
        Value(key, ref number);
        field = BitConvert.IntToEnum32<T>(number);
    }

    /// <summary>Handles a list of values. It is empty when the file lacks it, and ends before a broken element.</summary>
    public void List<T>(string key, ICollection<T> list)
    {
        if (Writer != null) Writer.Property(key, list);
        else if (Reader != null) Reader.TryProperty(key, list);
        else list.Clear();
    }

    public void RequiredList<T>(string key, ICollection<T> list)
    {
        if (Reader == null) List(key, list);
        else Reader.Property(key, list);
    }

    public void Object<T>(string key, ref T record, Record<T> members) where T : new()
    {
        Writer?.PropertyName(key);
        Reader?.PropertyName(key);
        if (Reader != null) record = new();
        Object(ref record, members);
    }

    /// <summary>Handles a list of records. It stays as it is when the file lacks it. Anything else in its place counts as damage.</summary>
    public void Records<T>(string key, ICollection<T> records, Record<T> members, bool isRequired = false) where T : new()
    {
        if (Writer != null)
        {
            Writer.StartArrayProperty(key);
            foreach (var record in records)
            {
                var copy = record;
                Object(ref copy, members);
            }
            Writer.EndArray();
            return;
        }
        if (Reader == null)
        {
            records.Clear();
            return;
        }
        if (!isRequired && !Reader.IsPropertyName(key)) return;
        Reader.StartArrayProperty(key);
        records.Clear();
        while (!Reader.TryEndArray())
        {
            var record = new T();
            Object(ref record, members);
            records.Add(record);
        }
    }

    /// <summary>Handles a dictionary, which is saved as a list of its entries.</summary>
    public void Map<TKey, TValue>(string key, Dictionary<TKey, TValue> map, Record<Pair<TKey, TValue>> members, bool isRequired = false) where TKey : notnull
    {
        List<Pair<TKey, TValue>> entries = [.. map.Select(pair => new Pair<TKey, TValue>(pair))];
        Records(key, entries, members, isRequired);
        if (Writer != null) return;
        map.Clear();
        foreach (var entry in entries) map[entry.Key] = entry.Value;
    }

    public void Map<TKey1, TKey2, TValue>(string key, Dictionary<TKey1, TKey2, TValue> map, Record<Entry<TKey1, TKey2, TValue>> members)
        where TKey1 : notnull
        where TKey2 : notnull
    {
        List<Entry<TKey1, TKey2, TValue>> entries =
            [.. from outer in map.Raw from inner in outer.Value select new Entry<TKey1, TKey2, TValue> { Key1 = outer.Key, Key2 = inner.Key, Value = inner.Value }];
        Records(key, entries, members);
        if (Writer != null) return;
        map.Clear();
        foreach (var entry in entries) map.Add(entry.Key1, entry.Key2, entry.Value);
    }

    /// <summary>Skips members that older files have at this place, but that the game no longer uses.</summary>
    public void Dropped(params ReadOnlySpan<string> keys)
    {
        if (Reader == null) return;
        foreach (var key in keys) Reader.DropProperty(key);
    }

    void Object<T>(ref T record, Record<T> members)
    {
        Writer?.StartObject();
        Reader?.StartObject();
        members(this, ref record);
        Writer?.EndObject();
        Reader?.EndObject();
    }

    /// <summary>One value of a dictionary with two keys.</summary>
    public struct Entry<TKey1, TKey2, TValue>
    {
        public TKey1 Key1;
        public TKey2 Key2;
        public TValue Value;
    }
}
