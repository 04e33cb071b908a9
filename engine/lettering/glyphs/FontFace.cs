using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>One face of a font, with the measures of its letters.</summary>
internal sealed class FontFace
{
    const float MeasuredAt = 1000;

    /// <summary>The weight from which on a face counts as bold.</summary>
    const int BoldWeight = 600;

    static readonly Dictionary<(string Family, bool Bold), FontFace?> ByFamily = [];
    static readonly Dictionary<SKTypeface, FontFace> ByTypeface = [];

    readonly SKTypeface typeface;
    readonly SKFont font;
    readonly Dictionary<int, float> kerning = [];

    FontFace(SKTypeface typeface)
    {
        this.typeface = typeface;
        font = new(typeface, MeasuredAt) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
        Id = ByTypeface.Count;
        IsBold = WeightOf(typeface) >= BoldWeight;

        // In some faces the letters hang below the base line. They are raised onto it, to stand level with those of other faces.
        if (font.GetGlyph('H') is var h and not 0 && font.GetGlyphPath(h) is { } path)
            using (path) Raise = path.TightBounds.Bottom / MeasuredAt;
    }

    public int Id { get; }
    public bool IsBold { get; }

    /// <summary>How far the letters are raised, as a fraction of the font size.</summary>
    public float Raise { get; }

    /// <summary>Lets the system list its fonts on another thread, so that the first text need not wait for that.</summary>
    public static void ListAhead() => Task.Run(static () => SKFontManager.Default.FontFamilyCount);

    /// <summary>Finds the face of a family: the one that comes with the program, else the machine's; null when there is none.</summary>
    public static FontFace? Find(string family, bool bold) => Of(BroughtFonts.Find(family)) ?? FindInstalled(family, bold);

    /// <summary>Finds any installed face that has a character, without serifs if there is a choice; null when there is none.</summary>
    public static FontFace? FindFor(int character, bool bold = false) =>
        Of(SKFontManager.Default.MatchCharacter("sans-serif", StyleOf(bold), [], character));

    static FontFace? FindInstalled(string family, bool bold)
    {
        if (ByFamily.TryGetValue((family, bold), out var face)) return face;
        var match = SKFontManager.Default.MatchFamily(family, StyleOf(bold));
        // For a family without a bold face the system thickens the plain one, which spoils the shapes of titles, so the plain one is taken.
        return ByFamily[(family, bold)] = bold && match != null && WeightOf(match) < BoldWeight ? FindInstalled(family, bold: false) : Of(match);
    }

    static bool IsDrawn(int character) => Rune.IsValid(character)
        && Rune.GetUnicodeCategory(new(character)) is not (UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator
            or UnicodeCategory.ParagraphSeparator or UnicodeCategory.Control or UnicodeCategory.Format);

    static SKFontStyle StyleOf(bool bold) => bold ? SKFontStyle.Bold : SKFontStyle.Normal;

    static FontFace? Of(SKTypeface? typeface)
    {
        if (typeface == null) return null;
        if (!ByTypeface.TryGetValue(typeface, out var face)) ByTypeface[typeface] = face = new(typeface);
        return face;
    }

    /// <summary>The weight that the face's maker has written into the file.</summary>
    static int WeightOf(SKTypeface typeface)
    {
        const uint WeightTable = 'O' << 24 | 'S' << 16 | '/' << 8 | '2';
        return typeface.TryGetTableData(WeightTable, out var table) && table.Length > 5 ? table[4] << 8 | table[5] : typeface.FontWeight;
    }

    public Letter? Find(int character)
    {
        var glyph = font.GetGlyph(character);
        if (glyph == 0) return null;
        var advance = font.MeasureText([glyph], out var ink) / MeasuredAt;
        // Korean faces often list characters that they never drew, such as Chinese ones or the German ß.
        if (ink.IsEmpty && IsDrawn(character)) return null;
        return new()
        {
            Face = this,
            Glyph = glyph,
            Advance = advance,
            Ink = Rect.FromMinMax(ink.Left / MeasuredAt, Raise - ink.Bottom / MeasuredAt, ink.Right / MeasuredAt, Raise - ink.Top / MeasuredAt),
        };
    }

    /// <summary>How far two neighbouring letters move together or apart, as a fraction of the font size.</summary>
    public float Kerning(ushort left, ushort right)
    {
        var pair = left << 16 | right;
        if (kerning.TryGetValue(pair, out var value)) return value;
        var adjustments = typeface.GetKerningPairAdjustments([left, right]);
        return kerning[pair] = adjustments is [var first, ..] ? (float)first / typeface.UnitsPerEm : 0;
    }

    /// <summary>The outline of a glyph in pixels, y down, the base line at 0.</summary>
    public SKPath? Outline(ushort glyph, float size)
    {
        font.Size = size;
        var path = font.GetGlyphPath(glyph);
        font.Size = MeasuredAt;
        path?.Transform(SKMatrix.CreateTranslation(0, -Raise * size));
        return path;
    }
}
