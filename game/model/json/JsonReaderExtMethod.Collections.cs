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
        if (!TryProperty(r, key, collection)) throw NoSuchProperty(r, key);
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
        if (!TryProperty(r, key, dict)) throw NoSuchProperty(r, key);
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
