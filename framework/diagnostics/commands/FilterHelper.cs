namespace Quorin;

/// <summary>Reads message filters that are texts.</summary>
public static class FilterHelper
{
    /// <summary>The part of a filter after the prefix; null when it is no text or begins with something else.</summary>
    public static string? ExtractPrefixed(object? filter, string prefix) =>
        filter is string { Length: > 0 } text && text.StartsWith(prefix, StringComparison.Ordinal) ? text[prefix.Length..] : null;
}

public static class FilterKeyword
{
    /// <summary>The filter that stands for the handler's own object.</summary>
    public const string THIS = "#This";
}
