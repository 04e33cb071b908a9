namespace Quorin;

public static class EnumEx
{
    /// <summary>Reads an enum value from a name, several names joined by commas, or a number; null when it is something else.</summary>
    public static object? Parse(Type type, string? text, bool ignoreCase) => StringConv.TryParseEnum(type, text, out var value, ignoreCase) ? value : null;
    public static T Parse<T>(string? text, bool ignoreCase) where T : struct, Enum => StringConv.ToEnum<T>(text, ignoreCase);
    public static bool IsParsable(Type type, string? text, bool ignoreCase) => Parse(type, text, ignoreCase) != null;

    /// <summary>Whether both values have a bit in common. Unlike the platform's method, one flag of several is enough.</summary>
    public static bool HasFlag<T>(T e1, T e2) where T : struct, Enum => (BitConvert.Enum32ToInt(e1) & BitConvert.Enum32ToInt(e2)) != 0;
}
