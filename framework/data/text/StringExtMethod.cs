using System.Diagnostics.CodeAnalysis;

namespace Quorin;

public static class StringExtMethod
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? text) => string.IsNullOrEmpty(text);
}
