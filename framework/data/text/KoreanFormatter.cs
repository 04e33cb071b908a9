using System.Globalization;
using System.Text.RegularExpressions;

namespace Quorin;

/// <summary>
/// Appends a Korean postposition to a value, in the form that fits the way in which the value is read aloud:
/// <c>{0:은}</c>, <c>{0:(이)라}</c>, <c>{0:과/와}</c>, or after an ordinary format <c>{0:N0-을}</c>.
/// </summary>
public sealed class KoreanFormatter(IFormatProvider provider) : IFormatProvider, ICustomFormatter
{
    const string CHARACTERS_END_WITH_VOWEL = "2459";
    const string CHARACTERS_END_WITH_FINAL_CONSONANT = "013678";

    // Hangul syllables come in groups of 28 that differ in the final consonant. The first of each group has none.
    const char FIRST_SYLLABLE = '\uAC00', LAST_SYLLABLE = '\uD7A3';
    const int FINALS = 28;

    static readonly string[] SYMBOLS_END_WITH_VOWEL = ["¤", "-Infinity", "%", "Infinity", "$", "€"];
    static readonly string[] SYMBOLS_END_WITH_FINAL_CONSONANT = ["NaN", "‰", "£", "¥", "Fr.", "₩"];

    static readonly Regex FORMAT_REGEX = new(
        @"^((?<format>.*)-)?(?<postposition>(\((?<prefix>\p{IsHangulSyllables}+)\)|(?<consonant>\p{IsHangulSyllables}+)/)?"
        + @"(?<vowel>\p{IsHangulSyllables}+))$",
        RegexOptions.Compiled);

    static readonly Regex LATIN_REGEX = new("(?<latin>[A-Za-z]+)|(?<nonLatin>[^A-Za-z]+)", RegexOptions.Compiled);

    static readonly Regex ENGLISH_ENDS_WITH_VOWEL_REGEX = new(
        "([aiuo]r*|[^lmn]e|[^aeioubdg][lmn]e|[ptk]r[aeiou][lmn]e"
        + "|([aeiou](h+y*|w+|y+)|[aeiu]{2}|[aeiu]o|o[aeiu]|[aeiou]{3,}|[aeiou]([bdglmnv]|th)[aeiou]|[a-z-[aeiou]])[ptk]"
        + "|[^m][bd]|[^n]g|[hry]|([^c]|[^n]c)s|[zfv]|[ao]w)$",
        RegexOptions.Compiled | RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);

    readonly IFormatProvider innerProvider = provider ?? throw new ArgumentNullException(nameof(provider));

    public static KoreanFormatter InvariantInfo { get; } = new(CultureInfo.InvariantCulture);

    public static KoreanFormatter CurrentInfo { get; } = new(CultureInfo.CurrentCulture);

    public static KoreanFormatter GetFormatInfo(string cultureName) => new(CultureInfo.GetCultureInfo(cultureName));

    /// <summary>Whether a character ends with a consonant when read aloud; null unless it is a Hangul syllable or a digit.</summary>
    public static bool? CheckEndsWithFinalConsonant(char ch)
    {
        if (ch is >= FIRST_SYLLABLE and <= LAST_SYLLABLE) return (ch - FIRST_SYLLABLE) % FINALS != 0;
        if (CHARACTERS_END_WITH_VOWEL.Contains(ch)) return false;
        return CHARACTERS_END_WITH_FINAL_CONSONANT.Contains(ch) ? true : null;
    }

    /// <summary>Whether a text ends with a consonant when read aloud, by its last syllable, digit or English word; or null.</summary>
    public static bool? CheckEndsWithFinalConsonant(string s)
    {
        ArgumentNullException.ThrowIfNull(s);
        if (SYMBOLS_END_WITH_VOWEL.Contains(s)) return false;
        if (SYMBOLS_END_WITH_FINAL_CONSONANT.Contains(s)) return true;
        foreach (var run in LATIN_REGEX.Matches(s).Reverse())
        {
            if (run.Groups["latin"].Success) return !ENGLISH_ENDS_WITH_VOWEL_REGEX.IsMatch(run.Value);
            foreach (var ch in run.Value.Reverse())
                if (CheckEndsWithFinalConsonant(ch) is { } answer)
                    return answer;
        }
        return null;
    }

    public object? GetFormat(Type? formatType) => formatType == typeof(ICustomFormatter) ? this : innerProvider.GetFormat(formatType);

    /// <summary>Formats a value. If its ending is unknown, the postposition stays as written, so that the reader sees both forms.</summary>
    public string Format(string? format, object? arg, IFormatProvider? formatProvider)
    {
        if (formatProvider is not KoreanFormatter || FORMAT_REGEX.Match(format ?? "") is not { Success: true } match)
            return DefaultFormat(format, arg);

        var valueFormat = match.Groups["format"].Value;
        var text = ToText(arg, valueFormat, formatProvider);
        var spokenLast = UnitOf(arg, valueFormat, NumberFormatInfo.GetInstance(formatProvider)) ?? text;
        if (CheckEndsWithFinalConsonant(spokenLast) is not { } endsWithConsonant) return text + match.Groups["postposition"].Value;

        ParsePart(match, out var consonant, out var vowel);
        if (consonant.Length == 0) consonant = match.Groups["prefix"].Value + vowel;
        return text + (endsWithConsonant ? consonant : vowel);
    }

    public string DefaultFormat(string? format, object? arg) => ToText(arg, format, innerProvider);

    static string ToText(object? arg, string? format, IFormatProvider culture) =>
        (arg is IFormattable formattable ? formattable.ToString(format, culture) : arg?.ToString()) ?? "";

    /// <summary>The currency or percent sign of a number, or null. It is read aloud last, even if it is written in front.</summary>
    static string? UnitOf(object? arg, string format, NumberFormatInfo numbers)
    {
        var isNumber = arg is sbyte or byte or short or ushort or int or uint or long or ulong or float or double;
        if (!isNumber || !double.IsFinite(Convert.ToDouble(arg))) return null;
        return format switch
        {
            ['c' or 'C', ..] => numbers.CurrencySymbol,
            ['p' or 'P', ..] => numbers.PercentSymbol,
            _ => null,
        };
    }

    static void ParsePart(Match match, out string consonant, out string vowel) => (consonant, vowel) = match.Groups["postposition"].Value switch
    {
        "은" or "는" => ("은", "는"),
        "이" or "가" => ("이", "가"),
        "을" or "를" => ("을", "를"),
        _ => (match.Groups["consonant"].Value, match.Groups["vowel"].Value),
    };
}
