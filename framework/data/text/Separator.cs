namespace Quorin;

/// <summary>Characters at which texts are split.</summary>
public static class Separator
{
    public static readonly char[] COMMA_SEPARATORS = [','];
    public static readonly char[] BAR_SEPARATORS = ['|'];
    public static readonly char[] EQUAL_SEPARATORS = ['='];
    public static readonly char[] DOT_SEPARATORS = ['.'];
    public static readonly char[] SLASH_SEPARATOR = ['/'];
    public static readonly char[] SEMICOLON_SEPARATOR = [';'];
    public static readonly char[] LINE_SEPARATORS = ['\r', '\n'];
    public static readonly char[] DIRECTORY_SEPARATORS = ['/', '\\'];
    public static readonly char[] WHITESPACE_SEPARATORS = [' ', '\t', '\r', '\n'];
}
