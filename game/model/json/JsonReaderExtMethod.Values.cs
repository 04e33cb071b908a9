using Newtonsoft.Json;

namespace Varnok;

public static partial class JsonReaderExtMethod
{
    /// <summary>The current value if it is of that type; nothing is converted, so a whole number is no float.</summary>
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

    /// <summary>A point, a rectangle or a vector. An object with other members is skipped whole.</summary>
    public static bool TryObject<T>(this JsonReader r, out T v, T defValue = default) where T : struct => TryValue(r, out v, defValue);

    public static void Object<T>(this JsonReader r, out T v) where T : struct => Value(r, out v);

    /// <summary>False, and the default, also when the property holds something else, which is skipped.</summary>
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

    /// <summary>For a property that older files call otherwise.</summary>
    public static void Property<T>(this JsonReader r, string oldKey, string newKey, out T? v)
    {
        if (!TryProperty(r, oldKey, out v)) Property(r, newKey, out v);
    }
}
