namespace Quorin;

/// <summary>Numbers as short codes of digits and capital letters. Small letters are read as capitals.</summary>
public static class BaseConverter
{
    public const string BASE36_SYMBOLS = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>The alphabet for codes that people type: it lacks 0, 1, I, L and O.</summary>
    public const string BASE31_SYMBOLS = "ABCDEFGHJKMNPQRSTUVWXYZ23456789";

    public static string? ToBase36(long value) => ToBaseN(BASE36_SYMBOLS, value);
    public static string? ToBase31(long value) => ToBaseN(BASE31_SYMBOLS, value);

    public static long Base36ToLong(string str) => BaseNToLong(BASE36_SYMBOLS, str);
    public static long Base31ToLong(string str) => BaseNToLong(BASE31_SYMBOLS, str);
    public static int Base36ToInt(string str) => (int)Base36ToLong(str);
    public static int Base31ToInt(string str) => (int)Base31ToLong(str);

    public static bool IsBase36(string str) => IsBaseN(BASE36_SYMBOLS, str);
    public static bool IsBase31(string str) => IsBaseN(BASE31_SYMBOLS, str);

    /// <summary>A negative number has no code.</summary>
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

    /// <summary>A code too long for 64 bits wraps around.</summary>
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
