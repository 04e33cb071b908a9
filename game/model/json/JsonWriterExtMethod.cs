using Newtonsoft.Json;

namespace Varnok;

/// <summary>Writes what <see cref="JsonReaderExtMethod"/> reads, one fixed form for each type.</summary>
public static class JsonWriterExtMethod
{
    public static void StartObject(this JsonWriter w) => w.WriteStartObject();
    public static void EndObject(this JsonWriter w) => w.WriteEndObject();
    public static void StartArray(this JsonWriter w) => w.WriteStartArray();
    public static void EndArray(this JsonWriter w) => w.WriteEndArray();

    /// <summary>Ends the innermost object or array.</summary>
    public static void End(this JsonWriter w) => w.WriteEnd();

    public static JsonWriter PropertyName(this JsonWriter w, string key)
    {
        w.WritePropertyName(key);
        return w;
    }

    public static void StartObjectProperty(this JsonWriter w, string key) => w.PropertyName(key).StartObject();
    public static void StartArrayProperty(this JsonWriter w, string key) => w.PropertyName(key).StartArray();

    public static void StartObject(this JsonWriter w, string key) => w.StartObjectProperty(key);

    public static void StartArray(this JsonWriter w, string key) => w.StartArrayProperty(key);

    /// <summary>Writes a point, a rectangle or a vector.</summary>
    public static void Object<T>(this JsonWriter w, T v) where T : struct => w.Value(v);

    public static void Value<T>(this JsonWriter w, T v) => JsonForm<T>.Known.Write(w, v);

    public static void Property<T>(this JsonWriter w, string key, T v) where T : struct => w.PropertyName(key).Value(v);
    public static void Property<T>(this JsonWriter w, string key, T? v) where T : struct => w.PropertyName(key).Value(v);
    public static void Property(this JsonWriter w, string key, string? v) => w.PropertyName(key).Value(v);
    public static void Property(this JsonWriter w, string key, byte[]? v) => w.PropertyName(key).Value(v);
    public static void Property(this JsonWriter w, string key, Uri? v) => w.PropertyName(key).Value(v);

    public static void Property<T>(this JsonWriter w, string key, IEnumerable<T> sequence) => w.ArrayProperty(key, sequence, w.Value);

    /// <summary>Writes a dictionary as an array of objects with "Key" and "Value".</summary>
    public static void Property<TKey, TValue>(this JsonWriter w, string key, Dictionary<TKey, TValue> dictionary) where TKey : notnull =>
        w.ObjectArrayProperty(key, dictionary, pair =>
        {
            w.PropertyName("Key").Value(pair.Key);
            w.PropertyName("Value").Value(pair.Value);
        });

    /// <summary>Writes an enumeration's value by its name.</summary>
    public static void ValueEnum<T>(this JsonWriter w, T v) where T : struct, Enum => w.WriteValue(v.ToString());
    public static void PropertyEnum<T>(this JsonWriter w, string key, T v) where T : struct, Enum => w.PropertyName(key).ValueEnum(v);

    /// <summary>Writes an enumeration's value by its number.</summary>
    public static void ValueEnumInt<T>(this JsonWriter w, T v) where T : struct, Enum => w.WriteValue(BitConvert.Enum32ToInt(v));
    public static void PropertyEnumInt<T>(this JsonWriter w, string key, T v) where T : struct, Enum => w.PropertyName(key).ValueEnumInt(v);

    /// <summary>Writes an object; <paramref name="write"/> writes its members.</summary>
    public static void ObjectProperty<T>(this JsonWriter w, string key, T obj, Action<T> write)
    {
        w.StartObjectProperty(key);
        write(obj);
        w.EndObject();
    }

    /// <summary>Writes an array; <paramref name="write"/> writes each item.</summary>
    public static void ArrayProperty<T>(this JsonWriter w, string key, IEnumerable<T> sequence, Action<T> write)
    {
        w.StartArrayProperty(key);
        foreach (var item in sequence) write(item);
        w.EndArray();
    }

    public static void ArrayProperty<T>(this JsonWriter w, string key, IEnumerable<T> sequence, Action<JsonWriter, T> write) =>
        w.ArrayProperty(key, sequence, item => write(w, item));

    /// <summary>Writes an array of objects; <paramref name="write"/> writes the members of each.</summary>
    public static void ObjectArrayProperty<T>(this JsonWriter w, string key, IEnumerable<T> sequence, Action<T> write) =>
        w.ArrayProperty(key, sequence, item =>
        {
            w.StartObject();
            write(item);
            w.EndObject();
        });
}
