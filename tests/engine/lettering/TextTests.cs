/*
 * Checks text against the engine's own measures: where the caret stands for an alignment, which
 * size best fit picks, and which letters a font can draw. The first two tests build their text
 * with Make and read the result back through CaretAt, so nothing has to be rendered. The host is
 * created before each case and disposed after it, because the scene nodes need a running engine.
 */
namespace Engine.Tests;

public sealed class TextTests : IDisposable
{
    static readonly Font Bare = new() { UsesInstalled = false };
    readonly EngineHost host = new(new() { Headless = true, PersistentFolder = Path.GetTempPath() });

    public void Dispose() => host.Dispose();

    // The rectangle is 100 x 50 around its pivot. With size 10, a line is 12 high and each letter 5 wide.
    [Theory]
    [InlineData(TextAlign.UpperLeft, "ab", 0, -50, 19)]
    [InlineData(TextAlign.MiddleCenter, "ab", 0, -5, 0)]
    [InlineData(TextAlign.LowerRight, "ab", 0, 40, -19)]
    [InlineData(TextAlign.LowerRight, "ab", 2, 50, -19)]
    [InlineData(TextAlign.UpperLeft, "ab\ncd", 3, -50, 7)]
    [InlineData(TextAlign.UpperLeft, "a\n", 2, -50, 7)]
    [InlineData(TextAlign.MiddleCenter, "", 0, 0, 0)]
    public void Letters_stand_where_the_alignment_puts_them(TextAlign align, string words, int index, float x, float y)
    {
        var text = Make(words);
        text.Align = align;
        var caret = text.CaretAt(index);
        Assert.Equal((x, y), (MathF.Round(caret.X, 2), MathF.Round(caret.Y, 2)));
        // The way back must agree: the point of a caret leads to the same index again, even in an
        // empty text or after a final line break.
        Assert.Equal(index, text.IndexAt(caret));
    }

    [Theory]
    [InlineData("ab", 10, 60, 41)]               // the height of the box decides
    [InlineData("abcdefghij", 10, 60, 20)]       // a word isn't broken
    [InlineData("aaa aaa aaa", 10, 60, 20)]      // in two lines
    [InlineData("abcdefghij", 30, 60, 30)]       // never smaller than the minimum
    [InlineData("ab", 5, 12, 12)]                // never larger than the maximum
    public void Best_fit_is_the_largest_size_that_fits(string words, int min, int max, int expected)
    {
        var text = Make(words);
        (text.BestFit, text.MinSize, text.MaxSize) = (true, min, max);
        text.Align = TextAlign.UpperLeft;
        // The caret stands at half the height of the first line, and the box ends 25 above its
        // pivot. Twice the distance is the line's height, and dividing by LineHeight gives the
        // font size: at size 10 the caret is at 19, and 6 * 2 / 1.2 = 10.
        Assert.Equal(expected, (25 - text.CaretAt(0).Y) * 2 / TextLayout.LineHeight, 0.01f);
    }

    /// <summary>Players write in every language into input fields, whatever font those have.</summary>
    [Theory]
    [InlineData("BM JUA_TTF", "Dosis", "Noto Sans CJK KR")]
    [InlineData("Dosis", "Noto Sans CJK SC", "Noto Sans CJK TC")]
    public void Every_letter_of_our_languages_is_drawn(params string[] families)
    {
        var letters = new Font { Families = families, Bold = true }.Letters(inBold: false);
        // U+00AD is left out because a soft hyphen is normally invisible, so a blank glyph is
        // right for it.
        var latin = Enumerable.Range('!', '~' - '!' + 1).Concat(Enumerable.Range('\u00A1', 95).Except(['\u00AD'])).Concat("ŒœŸẞ€„“”‚‘’…–—".Select(letter => (int)letter));
        var korean = Enumerable.Range('\u3131', 51).Concat(Enumerable.Range('\uAC00', 11172));
        var chinese = Enumerable.Range('\u4E00', 20902).Concat("，。！？、：；（）《》".Select(letter => (int)letter));
        // Joining the blank letters, instead of asserting one by one, makes a failure list them
        // together.
        Assert.Equal("", string.Concat(latin.Concat(korean).Concat(chinese).Where(letter => letters[letter].IsBlank).Select(letter => (char)letter)));
    }

    static Text Make(string words)
    {
        var node = new SceneNode("Text", true);
        ((RectTransform)node.Transform).SizeDelta = new(100, 50);
        var text = node.AddComponent<Text>();
        (text.Font, text.FontSize, text.Value) = (Bare, 10, words);
        return text;
    }
}
