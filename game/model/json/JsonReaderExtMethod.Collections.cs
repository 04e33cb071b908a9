using Newtonsoft.Json;

namespace Varnok;

public static partial class JsonReaderExtMethod
{
    /// <summary>Empties the collection first. An array with a strange element gives what came before it, and false.</summary>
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

    /// <summary>Into a new list or set, which is there also when the property is not.</summary>
    public static bool TryProperty<T>(this JsonReader r, string key, out List<T> collection) => TryProperty(r, key, collection = []);

    public static bool TryProperty<T>(this JsonReader r, string key, out HashSet<T> collection) => TryProperty(r, key, collection = []);

    public static void Property<T>(this JsonReader r, string key, out List<T> collection) => Property(r, key, collection = []);

    public static void Property<T>(this JsonReader r, string key, out HashSet<T> collection) => Property(r, key, collection = []);

    /// <summary>Adds the current value.</summary>
    public static void Value<T>(this JsonReader r, ICollection<T> collection)
    {
        Value(r, out T? item);
        collection.Add(item!);
    }

    /// <summary>An array of objects with "Key" and "Value".</summary>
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

    /// <summary>An array of objects whose members <paramref name="read"/> reads into the empty pair that it is given.</summary>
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
