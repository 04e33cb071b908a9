namespace Quorin;

// Cuts, quotes and pads texts.
public static partial class StringExtMethod
{
    /// <summary>Shortens a text that is longer than the limit. It then ends with three dots, which count for the limit.</summary>
    public static string EllipsisReduce(this string text, int limit) => text.Length > limit ? text[..(limit - 3)] + "..." : text;

    public static string DecorateQuote(this string text, char quote) => quote + text + quote;
    public static string DecorateQuote(this string text, string quote) => quote + text + quote;
    public static bool IsQuoted(this string text, char quote) => text.Length >= 2 && text[0] == quote && text[^1] == quote;
    public static string UndecorateQuote(this string text, char quote) => text.IsQuoted(quote) ? text[1..^1] : text;
    public static string UndecorateQuote(this string text) => text.UndecorateQuote(text.IsQuoted('"') ? '"' : '\'');

    public static string Truncate(this string text, int n) => text.Length > n ? text[..n] : text;
    public static string FromLeft(this string text, int n) => text.Length < n ? text : text[..n];
    public static string FromRight(this string text, int n) => text.Length < n ? text : text[^n..];

    /// <summary>The text from one index up to, but not including, another one, which may lie beyond the end.</summary>
    public static string Mid(this string text, int from, int to)
    {
        to = Math.Min(to, text.Length);
        return from < to ? text[from..to] : "";
    }

    public static string SubstringByIndex(this string text, int start, int end) => text[start..end];

    /// <summary>Splits a text at a position and drops the character there. False, with all the text in front, if that is outside.</summary>
    public static bool Slice(this string text, int pos, out string fore, out string back)
    {
        if (pos < 0 || pos >= text.Length)
        {
            (fore, back) = (text, "");
            return false;
        }
        (fore, back) = (text[..pos], text[(pos + 1)..]);
        return true;
    }

    public static bool Slice(this string text, char c, out string fore, out string back) => text.Slice(text.IndexOf(c), out fore, out back);

    public static bool SliceWithTrim(this string text, int pos, out string fore, out string back)
    {
        if (!text.Slice(pos, out fore, out back)) return false;
        (fore, back) = (fore.Trim(), back.Trim());
        return true;
    }

    public static bool SliceWithTrim(this string text, char c, out string fore, out string back) => text.SliceWithTrim(text.IndexOf(c), out fore, out back);

    /// <summary>The text between the first and the last <paramref name="c"/>; empty when there are not two.</summary>
    public static string ExtractSurrounded(this string text, char c)
    {
        var (first, last) = (text.IndexOf(c), text.LastIndexOf(c));
        return first < last ? text[(first + 1)..last] : "";
    }

    public static string RemovePrefix(this string text, string prefix) => text.StartsWith(prefix, StringComparison.Ordinal) ? text[prefix.Length..] : text;
    public static string RemoveSuffix(this string text, string suffix) => text.EndsWith(suffix, StringComparison.Ordinal) ? text[..^suffix.Length] : text;
    public static string Repeat(this string text, int count) => count > 0 ? string.Concat(Enumerable.Repeat(text, count)) : "";

    /// <summary>Pads a text on both sides, with <paramref name="forePartLength"/> characters in front if there is room.</summary>
    public static string LineDecorate(this string? text, char c, int count, int forePartLength)
    {
        text ??= "";
        if (text.Length == 0 || forePartLength + text.Length >= count) return text.PadLeft(count, c);
        return (new string(c, forePartLength) + text).PadRight(count, c);
    }
}
