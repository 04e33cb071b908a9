namespace Quorin;

/// <summary>Reads the texts that travel with messages as their filter.</summary>
public static class FilterHelper
{
    /// <summary>What follows the prefix; none for a filter that is no text or begins otherwise.</summary>
    public static string? ExtractPrefixed(object? filter, string prefix) =>
        filter is string { Length: > 0 } text && text.StartsWith(prefix, StringComparison.Ordinal) ? text[prefix.Length..] : null;
}

public static class FilterKeyword
{
    /// <summary>Names the handler's own object.</summary>
    public const string THIS = "#This";
}
