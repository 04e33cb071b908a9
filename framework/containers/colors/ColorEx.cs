using System.Globalization;

namespace Quorin;

/// <summary>Creates colours from channels between 0 and 255, or from text.</summary>
public static class ColorEx
{
    public static Color FromInt(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Reads "AARRGGBB", with or without "0x" in front. Text of another length gives black and an error in the log.</summary>
    public static Color FromARGB(string text)
    {
        if (text.Length is not (8 or 10))
        {
            EngineConsole.Error($"ColorEx.FromARGB(): Invalid Format: {text}");
            return Color.Black;
        }
        return Color32Ex.FromUIntARGB(
            uint.Parse(text.AsSpan(text.Length - 8), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture));
    }
}
