namespace Quorin;

public static class EnumEx
{
    /// <summary>One name, several joined by commas, or a number; none when it is something else.</summary>
    public static object? Parse(Type type, string? text, bool ignoreCase) => StringConv.TryParseEnum(type, text, out var value, ignoreCase) ? value : null;
    public static T Parse<T>(string? text, bool ignoreCase) where T : struct, Enum => StringConv.ToEnum<T>(text, ignoreCase);
    public static bool IsParsable(Type type, string? text, bool ignoreCase) => Parse(type, text, ignoreCase) != null;

    /// <summary>Any common bit, so a mask of several flags matches each of them and zero matches nothing.</summary>
    public static bool HasFlag<T>(T e1, T e2) where T : struct, Enum => (BitConvert.Enum32ToInt(e1) & BitConvert.Enum32ToInt(e2)) != 0;
}
