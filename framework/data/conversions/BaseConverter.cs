namespace Quorin;

/// <summary>Converts numbers to short codes of digits and capital letters, and back. Small letters are accepted, too.</summary>
public static class BaseConverter
{
    public const string BASE36_SYMBOLS = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>The characters of codes that people type. 0, 1, I, L and O are left out, because they are easily confused.</summary>
    public const string BASE31_SYMBOLS = "ABCDEFGHJKMNPQRSTUVWXYZ23456789";

    public static string? ToBase36(long value) => ToBaseN(BASE36_SYMBOLS, value);
    public static string? ToBase31(long value) => ToBaseN(BASE31_SYMBOLS, value);

    public static long Base36ToLong(string str) => BaseNToLong(BASE36_SYMBOLS, str);
    public static long Base31ToLong(string str) => BaseNToLong(BASE31_SYMBOLS, str);
    public static int Base36ToInt(string str) => (int)Base36ToLong(str);
    public static int Base31ToInt(string str) => (int)Base31ToLong(str);

    public static bool IsBase36(string str) => IsBaseN(BASE36_SYMBOLS, str);
    public static bool IsBase31(string str) => IsBaseN(BASE31_SYMBOLS, str);

    /// <summary>Converts a number to a code; null when the number is negative.</summary>
    public static string? ToBaseN(string symbols, long value)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(symbols.Length, 2);
        if (value < 0) return null;
        var code = "";
        do
        {
            code = symbols[(int)(value % symbols.Length)] + code;
            value /= symbols.Length;
        } while (value > 0);
        return code;
    }

    /// <summary>Converts a code to a number. A code that is too long for 64 bits overflows without an error.</summary>
    public static long BaseNToLong(string symbols, string str)
    {
        var code = str.ToUpperInvariant();
        var value = 0L;
        foreach (var symbol in code)
        {
            var digit = symbols.IndexOf(symbol);
            if (digit < 0) throw new FormatException($"Input is not Base{symbols.Length} encoded: {code}");
            value = unchecked(value * symbols.Length + digit);
        }
        return value;
    }

    public static bool IsBaseN(string symbols, string str) => !str.ToUpperInvariant().AsSpan().ContainsAnyExcept(symbols);
}
