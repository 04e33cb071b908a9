using Newtonsoft.Json;

namespace Varnok;

public static partial class JsonReaderExtMethod
{
    /// <summary>Reads an array into the collection, which is emptied first. Stops with false at an element of another type.</summary>
    public static bool TryProperty<T>(this JsonReader r, string key, ICollection<T> collection)
    {
        collection.Clear();
        return TryElements(r, key, () =>
        {
            if (!TryValue(r, out T? item)) return false;
            collection.Add(item!);
            return true;
        });
    }

    public static void Property<T>(this JsonReader r, string key, ICollection<T> collection)
    {
        if (!TryProperty(r, key, collection)) ThrowNoSuchProperty(r, key);
    }

    /// <summary>Reads an array into a new list or set, which is created even when the property is missing.</summary>
    public static bool TryProperty<T>(this JsonReader r, string key, out List<T> collection) => TryProperty(r, key, collection = []);

    public static bool TryProperty<T>(this JsonReader r, string key, out HashSet<T> collection) => TryProperty(r, key, collection = []);

    public static void Property<T>(this JsonReader r, string key, out List<T> collection) => Property(r, key, collection = []);

    public static void Property<T>(this JsonReader r, string key, out HashSet<T> collection) => Property(r, key, collection = []);

    /// <summary>Reads the current value and adds it to the collection.</summary>
    public static void Value<T>(this JsonReader r, ICollection<T> collection)
    {
        Value(r, out T? item);
        collection.Add(item!);
    }

    /// <summary>Reads a dictionary that is written as an array of objects with "Key" and "Value".</summary>
    public static bool TryProperty<TKey, TValue>(this JsonReader r, string key, IDictionary<TKey, TValue> dict) where TKey : notnull
    {
        dict.Clear();
        return TryElements(r, key, () =>
        {
            if (!TryStartObject(r) || !TryProperty(r, "Key", out TKey? k) || !TryProperty(r, "Value", out TValue? v) || !TryEndObject(r)) return false;
            dict.Add(k!, v!);
            return true;
        });
    }

    public static void Property<TKey, TValue>(this JsonReader r, string key, IDictionary<TKey, TValue> dict) where TKey : notnull
    {
        if (!TryProperty(r, key, dict)) ThrowNoSuchProperty(r, key);
    }

    /// <summary>Reads a dictionary from an array of objects. For each, <paramref name="read"/> fills the pair that it gets.</summary>
    public static bool TryProperty<TKey, TValue>(this JsonReader r, string key, IDictionary<TKey, TValue> dict, Func<Pair<TKey, TValue>, Pair<TKey, TValue>> read)
        where TKey : notnull
    {
        dict.Clear();
        return TryElements(r, key, () =>
        {
            if (!TryStartObject(r)) return false;
            var pair = read(new());
            if (!TryEndObject(r)) return false;
            dict.Add(pair.Key, pair.Value);
            return true;
        });
    }

    public static void Property<TKey, TValue>(this JsonReader r, string key, IDictionary<TKey, TValue> dict, Func<Pair<TKey, TValue>, Pair<TKey, TValue>> read)
        where TKey : notnull
    {
        if (!TryProperty(r, key, dict, read)) ThrowNoSuchProperty(r, key);
    }

    static bool TryElements(JsonReader r, string key, Func<bool> tryElement)
    {
        var depth = r.Depth;
        if (!TryPropertyName(r, key)) return false;
        if (TryStartArray(r))
        {
            do
                if (TryEndArray(r)) return true;
            while (tryElement());
        }
        else DropValue(r);
        UpTo(r, depth);
        return false;
    }
}
