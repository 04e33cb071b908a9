using System.Globalization;

namespace Quorin;

/// <summary>
/// Converts texts to simple values, with a default value if that fails. Numbers are read in the same format on every device, whatever its
/// language, because configuration, saves and the server's texts go from one device to another.
/// </summary>
public static partial class StringConv
{
    const NumberStyles WHOLE = NumberStyles.Integer;
    const NumberStyles REAL = NumberStyles.Float | NumberStyles.AllowThousands;

    public static bool ToBool(string? text, bool defaultValue) => TryParse(text, out bool value) ? value : defaultValue;
    public static byte ToByte(string? text, byte defaultValue) => ToNumber(text, WHOLE, defaultValue);
    public static sbyte ToSByte(string? text, sbyte defaultValue) => ToNumber(text, WHOLE, defaultValue);
    public static short ToShort(string? text, short defaultValue) => ToNumber(text, WHOLE, defaultValue);
    public static ushort ToUShort(string? text, ushort defaultValue) => ToNumber(text, WHOLE, defaultValue);
    public static int ToInt(string? text, int defaultValue) => ToNumber(text, WHOLE, defaultValue);
    public static uint ToUInt(string? text, uint defaultValue) => ToNumber(text, WHOLE, defaultValue);
    public static long ToLong(string? text, long defaultValue) => ToNumber(text, WHOLE, defaultValue);
    public static ulong ToULong(string? text, ulong defaultValue) => ToNumber(text, WHOLE, defaultValue);
    public static float ToFloat(string? text, float defaultValue) => ToNumber(text, REAL, defaultValue);
    public static double ToDouble(string? text, double defaultValue) => ToNumber(text, REAL, defaultValue);

    public static bool? ToNBool(string? text) => TryParse(text, out bool value) ? value : null;
    public static byte? ToNByte(string? text) => ToOptional<byte>(text, WHOLE);
    public static sbyte? ToNSByte(string? text) => ToOptional<sbyte>(text, WHOLE);
    public static short? ToNShort(string? text) => ToOptional<short>(text, WHOLE);
    public static ushort? ToNUShort(string? text) => ToOptional<ushort>(text, WHOLE);
    public static int? ToNInt(string? text) => ToOptional<int>(text, WHOLE);
    public static uint? ToNUInt(string? text) => ToOptional<uint>(text, WHOLE);
    public static long? ToNLong(string? text) => ToOptional<long>(text, WHOLE);
    public static ulong? ToNULong(string? text) => ToOptional<ulong>(text, WHOLE);
    public static float? ToNFloat(string? text) => ToOptional<float>(text, REAL);
    public static double? ToNDouble(string? text) => ToOptional<double>(text, REAL);

    public static bool TryParse(string? text, out bool value) => bool.TryParse(text, out value);
    public static bool TryParse(string? text, out byte value) => TryNumber(text, WHOLE, out value);
    public static bool TryParse(string? text, out sbyte value) => TryNumber(text, WHOLE, out value);
    public static bool TryParse(string? text, out short value) => TryNumber(text, WHOLE, out value);
    public static bool TryParse(string? text, out ushort value) => TryNumber(text, WHOLE, out value);
    public static bool TryParse(string? text, out int value) => TryNumber(text, WHOLE, out value);
    public static bool TryParse(string? text, out uint value) => TryNumber(text, WHOLE, out value);
    public static bool TryParse(string? text, out long value) => TryNumber(text, WHOLE, out value);
    public static bool TryParse(string? text, out ulong value) => TryNumber(text, WHOLE, out value);
    public static bool TryParse(string? text, out float value) => TryNumber(text, REAL, out value);
    public static bool TryParse(string? text, out double value) => TryNumber(text, REAL, out value);

    static bool TryNumber<T>(string? text, NumberStyles styles, out T value) where T : struct, INumberBase<T> =>
        T.TryParse(text, styles, CultureInfo.InvariantCulture, out value);

    static T ToNumber<T>(string? text, NumberStyles styles, T defaultValue) where T : struct, INumberBase<T> =>
        TryNumber(text, styles, out T value) ? value : defaultValue;

    static T? ToOptional<T>(string? text, NumberStyles styles) where T : struct, INumberBase<T> =>
        TryNumber(text, styles, out T value) ? value : null;
}
