using System.Globalization;

namespace Varnok;

// This part writes large numbers.
public static partial class I18N
{
    static readonly NumberFormatInfo commas = GroupedBy(","), points = GroupedBy("."), blanks = GroupedBy("\u00A0");

    /// <summary>The format of numbers in the player's language, for texts like "{0:N0}".</summary>
    public static NumberFormatInfo Numbers => Code switch
    {
        LangCode.DE or LangCode.ES => points,
        LangCode.FR => blanks,
        _ => commas
    };

    /// <summary>Returns the number with separators: "6,000", or "6.000" in German.</summary>
    public static string GetNumber(int number) => number.ToString("N0", Numbers);

    static NumberFormatInfo GroupedBy(string separator) => new() { NumberGroupSeparator = separator };
}
