using System.Text;

namespace Engine.Tests;

public class TextLayoutTests
{
    // Without fonts, a Latin letter is half as wide as its size and a Korean or Chinese one as wide: here 5 and 10.
    static readonly Font Bare = new() { UsesInstalled = false };

    [Theory]
    [InlineData("one two", 0, "one two")]
    [InlineData("one two", 20, "one|two")]
    [InlineData("one two three", 35, "one two|three")]              // the space at the end of a line needs no room
    [InlineData("a\nb\n", 0, "a|b|")]                               // a line break at the end starts a new line
    [InlineData("\r\na", 0, "|a")]
    [InlineData("", 50, "")]
    [InlineData("wonderful", 25, "wonde|rful")]                     // a word breaks only if it is longer than a line
    [InlineData("a wonderful", 25, "a|wonde|rful")]
    [InlineData("가나다 라마바", 45, "가나다|라마바")]                 // Korean breaks at spaces
    [InlineData("中文字体很好", 30, "中文字|体很好")]                  // Chinese breaks anywhere
    [InlineData("中文字。很好", 30, "中文|字。很|好")]                  // but no line begins with a full stop
    [InlineData("中文「字体」", 30, "中文|「字|体」")]                  // or ends with an opening bracket
    [InlineData("OK 中文", 20, "OK|中文")]
    [InlineData("x", 1, "x")]                                       // each line has at least one letter
    [InlineData("<b>one</b> <color=#ff0000>two</color>", 20, "one|two")]
    [InlineData("a<b & b>a <u>c</u>", 0, "a<b & b>a <u>c</u>")]      // anything that isn't a tag is text
    [InlineData("<size=20>ab</size> cd", 30, "ab|cd")]
    [InlineData("</b>a<b>", 0, "</b>a")]
    public void Lines_end_where_a_reader_expects(string text, float width, string expected) => Assert.Equal(expected, Shown(Fill(text, width)));

    [Theory]
    [InlineData("one two three six", 70, "one two|three six")]
    [InlineData("one two three\nsix", 70, "one two three|six")]
    [InlineData("one two", 70, "one two")]
    [InlineData("wonderful a", 40, "wonderfu|l a")]
    [InlineData("So close. A few moves?", 80, "So close.|A few moves?")]      // if a sentence ends nearby, the line ends there
    [InlineData("Dress the old doll. It waits.", 100, "Dress the old doll.|It waits.")]
    [InlineData("Dress the old doll. It waits.", 90, "Dress the old|doll. It waits.")]
    [InlineData("One. Six seven tens", 70, "One. Six|seven tens")]
    [InlineData("To No. 7 go now", 60, "To No. 7|go now")]
    public void Even_lines_leave_no_word_alone_and_need_no_line_more(string text, float width, string expected)
    {
        var layout = Fill(text, width);
        layout.EvenLines(new(Bare, 10, FontStyle.Normal, width, true, 1));
        Assert.Equal(expected, Shown(layout));
    }

    static string Shown(TextLayout layout)
    {
        var shown = new StringBuilder();
        foreach (var line in layout.Lines)
        {
            if (line.Start > 0) shown.Append('|');
            foreach (var letter in layout.Letters[line.Start..line.End]) shown.Append(new Rune(letter.Character));
        }
        return shown.ToString().Replace(" |", "|");
    }

    [Theory]
    [InlineData("ab", 0, 1, 10, 12)]
    [InlineData("한글", 0, 1, 20, 12)]
    [InlineData("ab\nabcd", 0, 1, 20, 24)]
    [InlineData("ab\nabcd", 0, 1.5f, 20, 30)]                       // the first line keeps its height
    [InlineData("", 0, 1, 0, 12)]
    [InlineData("<size=20>a</size>\nb", 0, 1, 10, 36)]
    [InlineData("ab cd", 12, 1, 10, 24)]
    public void A_text_measures_its_lines(string text, float width, float spacing, float expectedWidth, float expectedHeight)
    {
        var size = TextMeasure.Size(text, Bare, 10, width: width, lineSpacing: spacing);
        Assert.Equal(new Vector2(expectedWidth, expectedHeight), size, new Near());
    }

    [Fact]
    public void Tags_nest_and_end()
    {
        var layout = Fill("a<color=#ff000080><b>b</b><i>c</i></color>d", 0);
        var looks = layout.Letters.ToArray().Select(l => l.Look).ToArray();
        var red = new Color32(255, 0, 0, 128);
        Assert.Equal([new(10, false, false, null), new(10, true, false, red), new(10, false, true, red), new(10, false, false, null)], looks);
    }

    static TextLayout Fill(string text, float width)
    {
        var layout = new TextLayout();
        layout.Fill(text, new(Bare, 10, FontStyle.Normal, width, true, 1));
        return layout;
    }

    sealed class Near : IEqualityComparer<Vector2>
    {
        public bool Equals(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.01f;
        public int GetHashCode(Vector2 v) => 0;
    }
}
