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
        var found = r.TokenType;
        if (!TryValue(r, out v)) throw Failure(r, $"No such value. Expected {typeof(T).GetCodableName()} but {found}");
    }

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

    /// <summary>By name; a name that the enumeration lacks is its zero.</summary>
    public static bool TryPropertyEnum<T>(this JsonReader r, string key, out T v, T defValue = default) where T : struct, Enum
    {
        var isRead = TryProperty(r, key, out string? name);
        v = isRead ? StringConv.ToEnum<T>(name, false) : defValue;
        return isRead;
    }

    public static void PropertyEnum<T>(this JsonReader r, string key, out T v) where T : struct, Enum
    {
        if (!TryPropertyEnum(r, key, out v)) throw NoSuchProperty(r, key);
    }

    public static void ValueEnumInt<T>(this JsonReader r, out T v) where T : struct, Enum
    {
        Value(r, out int number);
        v = BitConvert.IntToEnum32<T>(number);
    }

    /// <summary>By number, whether or not the enumeration names it.</summary>
    public static bool TryPropertyEnumInt<T>(this JsonReader r, string key, out T v, T defValue = default) where T : struct, Enum
    {
        var isRead = TryProperty(r, key, out int number);
        v = isRead ? BitConvert.IntToEnum32<T>(number) : defValue;
        return isRead;
    }

    public static void PropertyEnumInt<T>(this JsonReader r, string key, out T v) where T : struct, Enum
    {
        if (!TryPropertyEnumInt(r, key, out v)) throw NoSuchProperty(r, key);
    }

    /// <summary>A time as its 64 bits, kind included.</summary>
    public static bool TryPropertyFromLong(this JsonReader r, string key, out DateTime v, DateTime defValue = default)
    {
        var isRead = TryProperty(r, key, out long bits);
        v = isRead ? DateTime.FromBinary(bits) : defValue;
        return isRead;
    }

    /// <summary>A span as its ticks.</summary>
    public static bool TryPropertyFromLong(this JsonReader r, string key, out TimeSpan v, TimeSpan defValue = default)
    {
        var isRead = TryProperty(r, key, out long ticks);
        v = isRead ? new(ticks) : defValue;
        return isRead;
    }

    public static void PropertyFromLong(this JsonReader r, string key, out DateTime v)
    {
        if (!TryPropertyFromLong(r, key, out v)) throw NoSuchProperty(r, key);
    }

    public static void PropertyFromLong(this JsonReader r, string key, out TimeSpan v)
    {
        if (!TryPropertyFromLong(r, key, out v)) throw NoSuchProperty(r, key);
    }
}
