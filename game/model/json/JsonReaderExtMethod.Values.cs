using Newtonsoft.Json;

namespace Varnok;

public static partial class JsonReaderExtMethod
{
    /// <summary>Reads the current value if it has this type. Nothing is converted, so a whole number isn't read as a float.</summary>
    public static bool TryValue<T>(this JsonReader r, out T? v, T? defValue = default)
    {
        if (JsonForm<T>.Known.TryRead(r, out v)) return true;
        v = defValue;
        return false;
    }

    public static void Value<T>(this JsonReader r, out T? v)
    {
        if (TryValue(r, out v)) return;
        if (JsonForm<T>.Known.IsObject) ThrowReadObjectFailed<T>(r);
        ThrowNoSuchValue<T>(r);
    }

    /// <summary>Reads a point, a rectangle or a vector. An object with other members is skipped.</summary>
    public static bool TryObject<T>(this JsonReader r, out T v, T defValue = default) where T : struct => TryValue(r, out v, defValue);

    public static void Object<T>(this JsonReader r, out T v) where T : struct => Value(r, out v);

    /// <summary>Reads a property. Returns false and the default when it is missing or holds another type, which is skipped.</summary>
    public static bool TryProperty<T>(this JsonReader r, string key, out T? v, T? defValue = default)
    {
        v = defValue;
        if (!TryPropertyName(r, key)) return false;
        if (TryValue(r, out v, defValue)) return true;
        DropValue(r);
        return false;
    }

    public static void Property<T>(this JsonReader r, string key, out T? v)
    {
        PropertyName(r, key);
        Value(r, out v);
    }

    /// <summary>Reads a property that has another name in older files.</summary>
    public static void Property<T>(this JsonReader r, string oldKey, string newKey, out T? v)
    {
        if (!TryProperty(r, oldKey, out v)) Property(r, newKey, out v);
    }
}
