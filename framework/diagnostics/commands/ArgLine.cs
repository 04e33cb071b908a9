using System.Globalization;

namespace Quorin;

/// <summary>Splits a command line into words. A word in double quotes may contain blanks, and \" for a quote.</summary>
public class ArgLine
{
    const string QUOTE = "\"", ESCAPED_QUOTE = "\\\"";
    static readonly char[] SPECIAL_CHARS = [' ', '\t', '\r', '\n', '"'];

    public ArgLine(string str = "") => Parse(str);

    public List<string> Args { get; } = [];
    public int Count => Args.Count;

    public string this[int index]
    {
        get => Args[index];
        set => Args[index] = value;
    }

    /// <summary>Splits a text. This never fails: a quote that is not closed is taken as part of its word.</summary>
    public bool Parse(string str)
    {
        Args.Clear();
        for (var start = 0; start < str.Length; start++)
        {
            if (char.IsWhiteSpace(str[start])) continue;
            var end = start + 1;
            while (end < str.Length && !(char.IsWhiteSpace(str[end]) && IsWhole(str.AsSpan(start..end)))) end++;
            var word = str[start..end];
            Args.Add(word is ['"', .. var inner, '"'] ? inner.Replace(ESCAPED_QUOTE, QUOTE) : word);
            start = end;
        }
        return true;
    }

    public bool HasValueInPos(int index) => index < Count;
    public string? GetValue(int index) => HasValueInPos(index) ? Args[index] : null;
    public void Add(string value) => Args.Add(value);
    public void Insert(int index, string value) => Args.Insert(index, value);

    public bool Replace(int index, string value)
    {
        if (!HasValueInPos(index)) return false;
        Args[index] = value;
        return true;
    }

    /// <summary>The word as a bool, or the default value if it is none. This and the next methods throw if there is no such word.</summary>
    public bool GetBool(int index, bool defaultValue) => StringConv.ToBool(Args[index], defaultValue);
    public int GetInt(int index, int defaultValue) => StringConv.ToInt(Args[index], defaultValue);
    public long GetLong(int index, long defaultValue) => StringConv.ToLong(Args[index], defaultValue);
    public float GetFloat(int index, float defaultValue) => StringConv.ToFloat(Args[index], defaultValue);
    public double GetDouble(int index, double defaultValue) => StringConv.ToDouble(Args[index], defaultValue);
    public T GetEnum<T>(int index, T defaultValue) where T : struct, Enum => StringConv.ToEnum(Args[index], defaultValue, ignoreCase: false);

    /// <summary>Replaces a word by a bool or a number.</summary>
    public void Set<T>(int index, T value) where T : struct, IConvertible => Args[index] = value.ToString(CultureInfo.InvariantCulture);
    public void SetEnum<T>(int index, T value) where T : struct, Enum => Args[index] = value.ToString();

    public override string ToString() => string.Join(' ', Args.Select(word => Quoted(word.Trim())));

    static bool IsWhole(ReadOnlySpan<char> word) => word is [not '"', ..] or [.., not '\\', '"'];

    static string Quoted(string word) => word.IndexOfAny(SPECIAL_CHARS) < 0 ? word : QUOTE + word.Replace(QUOTE, ESCAPED_QUOTE) + QUOTE;
}
