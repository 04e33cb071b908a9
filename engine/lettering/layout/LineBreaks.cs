namespace Engine;

/// <summary>Knows where a line may end.</summary>
internal static class LineBreaks
{
    const string NeverFirst = "、。，．・：；？！）］｝〕〉》」』】〗’”…‥ー～%)]}!?.,:;";
    const string NeverLast = "（［｛〔〈《「『【〖‘“([{$";

    public static bool IsBlank(int character) => character is ' ' or '\t' or 0x3000;

    public static bool EndsSentence(int character) => character is '.' or '!' or '?';

    /// <summary>Whether a character is Chinese or one of the signs that are as wide as Chinese characters.</summary>
    public static bool IsChinese(int character) =>
        character is >= 0x2E80 and <= 0x9FFF and not 0x3000 and not (>= 0x3130 and <= 0x318F) or >= 0xF900 and <= 0xFAFF or >= 0xFF01 and <= 0xFF60 or >= 0x20000 and <= 0x3FFFF;

    public static bool IsWide(int character) => IsChinese(character) || character is >= 0xAC00 and <= 0xD7A3 or >= 0x1100 and <= 0x11FF or >= 0x3130 and <= 0x318F or 0x3000;

    /// <summary>Whether a line may end between two characters without a blank: beside Chinese ones, but before no closing sign.</summary>
    public static bool Between(int left, int right) =>
        (IsChinese(left) || IsChinese(right)) && !Contains(NeverFirst, right) && !Contains(NeverLast, left);

    static bool Contains(string signs, int character) => character <= char.MaxValue && signs.Contains((char)character);
}
