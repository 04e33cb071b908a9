using System.Globalization;

namespace Quorin;

public static partial class StringConv
{
    public static DateTime ToDateTime(string? text, DateTimeStyles styles) => ToDateTime(text, default, styles);
    public static DateTime ToDateTime(string? text, DateTime defaultValue, DateTimeStyles styles) => TryParse(text, out var value, styles) ? value : defaultValue;
    public static DateTime? ToNDateTime(string? text, DateTimeStyles styles) => TryParse(text, out var value, styles) ? value : null;
    public static DateTime? ToNDateTimeFromUtc(string? text) => TryParseFromUtc(text, out var value) ? value : null;

    public static bool TryParse(string? text, out DateTime value, DateTimeStyles styles) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, styles, out value);

    /// <summary>Reads a date and time, and converts it to local time. A text without a time zone is taken for UTC.</summary>
    public static bool TryParseFromUtc(string? text, out DateTime value) => TryParse(text, out value, DateTimeStyles.AssumeUniversal);
}
