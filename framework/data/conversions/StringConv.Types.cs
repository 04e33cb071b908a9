using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Quorin;

// Converts texts to enums, and to types that are known only at run time.
public static partial class StringConv
{
    /// <summary>The function that reads each type; it returns null for a text that does not fit.</summary>
    static readonly Dictionary<Type, Func<string?, object?>> parsers = new()
    {
        [typeof(bool)] = text => ToNBool(text),
        [typeof(byte)] = text => ToNByte(text),
        [typeof(sbyte)] = text => ToNSByte(text),
        [typeof(short)] = text => ToNShort(text),
        [typeof(ushort)] = text => ToNUShort(text),
        [typeof(int)] = text => ToNInt(text),
        [typeof(uint)] = text => ToNUInt(text),
        [typeof(long)] = text => ToNLong(text),
        [typeof(ulong)] = text => ToNULong(text),
        [typeof(float)] = text => ToNFloat(text),
        [typeof(double)] = text => ToNDouble(text),
        [typeof(DateTime)] = text => ToNDateTime(text, DateTimeStyles.AssumeLocal),
    };

    public static bool IsSupported(Type type) => type.IsEnum || type == typeof(string) || parsers.ContainsKey(type);
    public static bool IsSupported<T>() => IsSupported(typeof(T));

    /// <summary>Reads an enum value; the lowest value of the enum when there is no such name.</summary>
    public static object ToEnum(Type type, string? text, bool ignoreCase) => TryParseEnum(type, text, out var value, ignoreCase) ? value : LowestOf(type);
    public static T ToEnum<T>(string? text, bool ignoreCase) where T : struct, Enum => ToEnum(text, default(T), ignoreCase);
    public static T ToEnum<T>(string? text, T defaultValue, bool ignoreCase) where T : struct, Enum => TryParseEnum<T>(text, out var value, ignoreCase) ? value : defaultValue;

    public static bool TryParseEnum(Type type, string? text, [NotNullWhen(true)] out object? value, bool ignoreCase) => Enum.TryParse(type, text, ignoreCase, out value);
    public static bool TryParseEnum<T>(string? text, out T value, bool ignoreCase) where T : struct, Enum => Enum.TryParse(text, ignoreCase, out value);

    /// <summary>Converts a text to a type. Null for an unsupported type, the type's zero value for a text that does not fit.</summary>
    public static object? To(Type type, string? text)
    {
        if (type == typeof(string)) return text;
        if (type.IsEnum) return ToEnum(type, text, ignoreCase: false);
        if (type == typeof(DateTime)) return ToDateTime(text, DateTimeStyles.AllowWhiteSpaces);
        return parsers.TryGetValue(type, out var parse) ? parse(text) ?? Activator.CreateInstance(type) : null;
    }

    public static T? To<T>(string? text)
    {
        if (typeof(T).IsEnum) return TryParseEnum(typeof(T), text, out var value, ignoreCase: false) ? (T)value : default;
        return To(typeof(T), text) is T converted ? converted : default;
    }

    public static bool TryParse(Type type, string? text, out object? value)
    {
        value = text;
        if (type == typeof(string)) return true;
        if (type.IsEnum) return TryParseEnum(type, text, out value, ignoreCase: false);
        value = parsers.TryGetValue(type, out var parse) ? parse(text) : null;
        return value != null;
    }

    public static bool TryParse<T>(string? text, out T? value)
    {
        var parsed = TryParse(typeof(T), text, out var boxed);
        value = parsed ? (T?)boxed : default;
        return parsed;
    }

    // Compares without a sign, so that negative values come last.
    static object LowestOf(Type type) =>
        Enum.GetValuesAsUnderlyingType(type).Cast<object>().MinBy(value => unchecked((uint)Convert.ToInt64(value, CultureInfo.InvariantCulture))) is { } lowest
            ? Enum.ToObject(type, lowest)
            : Activator.CreateInstance(type)!;
}
