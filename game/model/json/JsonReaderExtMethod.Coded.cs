/*
 * Reads enumerations, times and spans by way of a simpler value in the document. The Try methods
 * let TryValue or TryProperty read the raw text or number and hand the outcome to Convert, which
 * turns it into the wanted type or puts in defValue. The plain methods call their Try partner and
 * throw when it returns false. The reader must stand on the next unread token, and after a success
 * it stands behind the value.
 */
using Newtonsoft.Json;

namespace Varnok;

// This part reads values that are written as something else: enumerations as names or numbers, times as numbers.
public static partial class JsonReaderExtMethod
{
    /// <summary>Reads an enumeration's value by its name. An unknown name becomes the value 0.</summary>
    public static bool TryValueEnum<T>(this JsonReader r, out T v, T defValue = default) where T : struct, Enum =>
        Convert(TryValue(r, out string? raw), raw, FromName<T>, out v, defValue);

    /// <summary>
    /// An unknown name doesn't throw, since it counts as read; a token that is neither text nor
    /// null does.
    /// </summary>
    public static void ValueEnum<T>(this JsonReader r, out T v) where T : struct, Enum
    {
        if (!TryValueEnum(r, out v)) ThrowNoSuchValue<T>(r);
    }

    public static bool TryPropertyEnum<T>(this JsonReader r, string key, out T v, T defValue = default) where T : struct, Enum =>
        Convert(TryProperty(r, key, out string? raw), raw, FromName<T>, out v, defValue);

    /// <summary>
    /// A property of this name with another type of value also ends in the exception, after
    /// TryPropertyEnum has skipped it.
    /// </summary>
    public static void PropertyEnum<T>(this JsonReader r, string key, out T v) where T : struct, Enum
    {
        if (!TryPropertyEnum(r, key, out v)) ThrowNoSuchProperty(r, key);
    }

    /// <summary>Reads an enumeration's value by its number, even if it has no name for that.</summary>
    public static bool TryValueEnumInt<T>(this JsonReader r, out T v, T defValue = default) where T : struct, Enum =>
        Convert(TryValue(r, out int raw), raw, BitConvert.IntToEnum32<T>, out v, defValue);

    /// <summary>
    /// Needs a whole number: a name, a fraction or null isn't converted and throws.
    /// </summary>
    public static void ValueEnumInt<T>(this JsonReader r, out T v) where T : struct, Enum
    {
        if (!TryValueEnumInt(r, out v)) ThrowNoSuchValue<T>(r);
    }

    public static bool TryPropertyEnumInt<T>(this JsonReader r, string key, out T v, T defValue = default) where T : struct, Enum =>
        Convert(TryProperty(r, key, out int raw), raw, BitConvert.IntToEnum32<T>, out v, defValue);

    public static void PropertyEnumInt<T>(this JsonReader r, string key, out T v) where T : struct, Enum
    {
        if (!TryPropertyEnumInt(r, key, out v)) ThrowNoSuchProperty(r, key);
    }

    /// <summary>Reads a time that is written as a number with its 64 bits, which include its kind.</summary>
    public static bool TryValueFromLong(this JsonReader r, out DateTime v, DateTime defValue = default) =>
        Convert(TryValue(r, out long raw), raw, DateTime.FromBinary, out v, defValue);

    public static void ValueFromLong(this JsonReader r, out DateTime v)
    {
        if (!TryValueFromLong(r, out v)) ThrowNoSuchValue<DateTime>(r);
    }

    /// <summary>
    /// DateTime.FromBinary throws ArgumentException for bits that hold no valid time, even in the
    /// Try methods.
    /// </summary>
    public static bool TryPropertyFromLong(this JsonReader r, string key, out DateTime v, DateTime defValue = default) =>
        Convert(TryProperty(r, key, out long raw), raw, DateTime.FromBinary, out v, defValue);

    public static void PropertyFromLong(this JsonReader r, string key, out DateTime v)
    {
        if (!TryPropertyFromLong(r, key, out v)) ThrowNoSuchProperty(r, key);
    }

    /// <summary>
    /// If oldKey is missing, the reader hasn't moved, so newKey is tried at the same place, and the
    /// error names that one.
    /// </summary>
    public static void PropertyFromLong(this JsonReader r, string oldKey, string newKey, out DateTime v)
    {
        if (!TryPropertyFromLong(r, oldKey, out v)) PropertyFromLong(r, newKey, out v);
    }

    /// <summary>Reads a span that is written as its number of ticks.</summary>
    public static bool TryValueFromLong(this JsonReader r, out TimeSpan v, TimeSpan defValue = default) =>
        Convert(TryValue(r, out long raw), raw, TimeSpan.FromTicks, out v, defValue);

    public static void ValueFromLong(this JsonReader r, out TimeSpan v)
    {
        if (!TryValueFromLong(r, out v)) ThrowNoSuchValue<TimeSpan>(r);
    }

    /// <summary>
    /// A tick is 100 nanoseconds, so 600000000 is read as one minute.
    /// </summary>
    public static bool TryPropertyFromLong(this JsonReader r, string key, out TimeSpan v, TimeSpan defValue = default) =>
        Convert(TryProperty(r, key, out long raw), raw, TimeSpan.FromTicks, out v, defValue);

    public static void PropertyFromLong(this JsonReader r, string key, out TimeSpan v)
    {
        if (!TryPropertyFromLong(r, key, out v)) ThrowNoSuchProperty(r, key);
    }

    public static void PropertyFromLong(this JsonReader r, string oldKey, string newKey, out TimeSpan v)
    {
        if (!TryPropertyFromLong(r, oldKey, out v)) PropertyFromLong(r, newKey, out v);
    }

    /// <summary>
    /// The name is null when the document holds null, which the reading of texts accepts.
    /// </summary>
    static T FromName<T>(string? name) where T : struct, Enum => StringConv.ToEnum<T>(name, ignoreCase: false);

    /// <summary>
    /// Callers must read in the first argument, because C# evaluates from left to right and raw is
    /// filled by that read.
    /// </summary>
    static bool Convert<TRaw, T>(bool isRead, TRaw raw, Func<TRaw, T> convert, out T v, T defValue)
    {
        v = isRead ? convert(raw) : defValue;
        return isRead;
    }
}
