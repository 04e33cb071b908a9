using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>Checks texts, and converts them with a default value in place of an exception.</summary>
public static partial class StringExtMethod
{
    /// <summary>Whether the text is null or empty. A text of blanks is not empty.</summary>
    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? text) => string.IsNullOrEmpty(text);

    /// <summary>Whether the text is exactly "True", "true" or "TRUE". <see cref="ToBool"/> accepts any case.</summary>
    public static bool IsBoolTrueString(this string? text) => text is "True" or "true" or "TRUE";
    public static bool IsBoolFalseString(this string? text) => text is "False" or "false" or "FALSE";
    public static bool IsBoolString(this string? text) => text.IsBoolTrueString() || text.IsBoolFalseString();

    public static bool ToBool(this string? text, bool defaultValue) => StringConv.ToBool(text, defaultValue);
    public static int ToInt(this string? text, int defaultValue) => StringConv.ToInt(text, defaultValue);
    public static long ToLong(this string? text, long defaultValue) => StringConv.ToLong(text, defaultValue);
    public static float ToFloat(this string? text, float defaultValue) => StringConv.ToFloat(text, defaultValue);
    public static double ToDouble(this string? text, double defaultValue) => StringConv.ToDouble(text, defaultValue);

    public static bool IsBoolFormat(this string? text) => StringConv.TryParse(text, out bool _);
    public static bool IsIntFormat(this string? text) => StringConv.TryParse(text, out int _);
    public static bool IsFloatFormat(this string? text) => StringConv.TryParse(text, out float _);
    public static bool IsDoubleFormat(this string? text) => StringConv.TryParse(text, out double _);

    public static bool IgnoreCaseEqual(this string? a, string? b) => string.Equals(a, b, StringComparison.InvariantCultureIgnoreCase);
    public static int IgnoreCaseCompare(this string? a, string? b) => string.Compare(a, b, StringComparison.InvariantCultureIgnoreCase);

    /// <summary>The number of lines. An empty text has one.</summary>
    public static int LineCount(this string text) => text.AsSpan().Count('\n') + 1;

    /// <summary>The length of the longest line. Every line after the first one also counts the line feed before it.</summary>
    public static int MaxLineCharacterCount(this string text)
    {
        var (longest, length) = (0, 0);
        foreach (var c in text)
        {
            if (c == '\r') continue;
            length = c == '\n' ? 1 : length + 1;
            longest = Math.Max(longest, length);
        }
        return longest;
    }
}
