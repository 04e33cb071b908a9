using System.Text;

namespace Engine;

/// <summary>A letter of a laid out text. X is the pen's distance from the start of the line.</summary>
internal struct PlacedLetter
{
    public Letter Letter;
    public int Character;

    /// <summary>The letter's index in the string.</summary>
    public int Index;
    public float X, Advance;
    public TextLook Look;
}

/// <summary>A line of a laid out text, with the letters from Start to before End. Baseline counts down from the text's top.</summary>
internal struct TextLine
{
    public int Start, End;
    public float Width, Baseline, Top, Height;
}

/// <summary>Breaks a text into lines. The object is used again and holds the text that it was filled with last.</summary>
internal sealed class TextLayout
{
    /// <summary>The height of a line and the depth of its base line, alike for all fonts, so that no language moves a line.</summary>
    public const float LineHeight = 1.2f, Ascent = 0.975f;
    const float Tolerance = 0.01f;

    /// <summary>How exactly the lines are made even, as a part of the letters' size.</summary>
    const float EvenEnough = 0.15f;

    /// <summary>The least length of a line that ends with its sentence, as a part of the line beside it.</summary>
    const float ShortestLine = 0.4f;

    readonly TextMarkup markup = new();
    PlacedLetter[] letters = new PlacedLetter[64];
    TextLine[] lines = new TextLine[4];
    int letterCount, lineCount;

    public ReadOnlySpan<PlacedLetter> Letters => letters.AsSpan(0, letterCount);
    public ReadOnlySpan<TextLine> Lines => lines.AsSpan(0, lineCount);
    public Vector2 Size { get; private set; }

    /// <summary>Whether a word was longer than a line.</summary>
    public bool BrokeWord { get; private set; }

    public void Fill(string text, in TextSettings settings)
    {
        ReadLetters(text, settings);
        BreakLines(settings);
    }

    /// <summary>Makes the lines as equal in length as possible without adding one, so that no word is left alone on the last.</summary>
    public void EvenLines(in TextSettings settings)
    {
        if (lineCount == 1 || BrokeWord) return;
        var count = lineCount;
        var (narrow, wide) = (0f, Size.X);
        while (wide - narrow > settings.Size * EvenEnough)
        {
            var width = (narrow + wide) / 2;
            BreakLines(settings with { Width = width });
            if (lineCount > count || BrokeWord) narrow = width;
            else wide = MathF.Min(width, Size.X);
        }
        BreakLines(settings with { Width = wide });
        EndSentences(settings);
    }

    /// <summary>Ends a line with its sentence when that is one word away, if there is room and neither line gets too short.</summary>
    void EndSentences(in TextSettings settings)
    {
        for (var i = 1; i < lineCount; i++)
        {
            ref var above = ref lines[i - 1];
            ref var below = ref lines[i];
            var end = below.Start;
            if (above.End != end || BeginsSentence(end)) continue;
            if (!BeginsSentence(end = WordBefore(below.Start)) && !BeginsSentence(end = WordAfter(below.Start))) continue;
            if (end <= above.Start || end >= below.End) continue;
            var (upper, lower) = (WidthOf(above.Start, end), WidthOf(end, below.End));
            var longer = MathF.Max(upper, lower);
            if (longer > settings.Width + Tolerance || MathF.Min(upper, lower) < longer * ShortestLine) continue;
            above.End = below.Start = end;
        }
        (var count, lineCount, Size) = (lineCount, 0, default);
        while (lineCount < count) AddLine(lines[lineCount].Start, lines[lineCount].End, settings);
    }

    bool BeginsSentence(int index)
    {
        if (index < 2 || index >= letterCount || !LineBreaks.IsBlank(letters[index - 1].Character)) return false;
        // A number or a small letter after a full stop, as in "No. 7", doesn't begin a sentence.
        var first = letters[index].Character;
        return LineBreaks.EndsSentence(letters[index - 2].Character) && first is not (>= '0' and <= '9') && !Rune.IsLower(new(first));
    }

    int WordBefore(int index)
    {
        for (index--; index > 0 && !LineBreaks.IsBlank(letters[index - 1].Character);) index--;
        return index;
    }

    int WordAfter(int index)
    {
        while (index < letterCount && !LineBreaks.IsBlank(letters[index].Character)) index++;
        return index + 1;
    }

    float WidthOf(int start, int end)
    {
        while (end > start && LineBreaks.IsBlank(letters[end - 1].Character)) end--;
        var width = 0f;
        for (var i = start; i < end; i++) width += letters[i].Advance;
        return width;
    }

    void ReadLetters(string text, in TextSettings settings)
    {
        letterCount = 0;
        markup.Start(new(settings.Size, (settings.Style & FontStyle.Bold) != 0, (settings.Style & FontStyle.Italic) != 0, null));
        for (var i = 0; i < text.Length;)
        {
            if (settings.RichText && text[i] == '<' && markup.Read(text.AsSpan(i)) is > 0 and var length)
            {
                i += length;
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var used);
            if (rune.Value != '\r') Add(settings.Font, rune.Value, i);
            i += used;
        }
    }

    void Add(Font font, int character, int index)
    {
        if (letterCount == letters.Length) Array.Resize(ref letters, letterCount * 2);
        var look = markup.Look;
        var letter = font.Letters(look.Bold)[character == '\t' ? ' ' : character];
        ref var added = ref letters[letterCount];
        added = new() { Letter = letter, Character = character, Index = index, Look = look, Advance = character == '\n' ? 0 : letter.Advance * look.Size };
        if (letterCount > 0 && letter.Face is { } face && character < 0x250)
        {
            ref var before = ref letters[letterCount - 1];
            if (before.Letter.Face == face && before.Character < 0x250) before.Advance += face.Kerning(before.Letter.Glyph, letter.Glyph) * look.Size;
        }
        letterCount++;
    }

    void BreakLines(in TextSettings settings)
    {
        (lineCount, Size, BrokeWord) = (0, default, false);
        var limit = settings.Width > 0 ? settings.Width + Tolerance : float.PositiveInfinity;
        var start = 0;
        while (true)
        {
            var end = EndOfLine(start, limit, out var next);
            AddLine(start, end, settings);
            if (next < 0) return;
            start = next;
        }
    }

    /// <param name="next">The letter that the next line begins with; -1 after the last line.</param>
    int EndOfLine(int start, float limit, out int next)
    {
        var x = 0f;
        var breakAt = -1;
        for (var i = start; i < letterCount; i++)
        {
            ref var letter = ref letters[i];
            if (letter.Character == '\n')
            {
                next = i + 1;
                return i;
            }
            if (LineBreaks.IsBlank(letter.Character))
            {
                x += letter.Advance;
                breakAt = i + 1;
                continue;
            }
            if (i > start && breakAt != i && LineBreaks.Between(letters[i - 1].Character, letter.Character)) breakAt = i;
            if (x + letter.Advance > limit && i > start)
            {
                if (breakAt <= start)
                {
                    BrokeWord = true;
                    breakAt = i;
                }
                return next = breakAt;
            }
            x += letter.Advance;
        }
        next = -1;
        return letterCount;
    }

    void AddLine(int start, int end, in TextSettings settings)
    {
        if (lineCount == lines.Length) Array.Resize(ref lines, lineCount * 2);
        var (x, width, size) = (0f, 0f, 0f);
        for (var i = start; i < end; i++)
        {
            ref var letter = ref letters[i];
            letter.X = x;
            x += letter.Advance;
            size = MathF.Max(size, letter.Look.Size);
            if (!LineBreaks.IsBlank(letter.Character)) width = x;
        }
        if (start == end) size = settings.Size;

        var height = size * LineHeight;
        var top = 0f;
        if (lineCount > 0)
        {
            var above = lines[lineCount - 1];
            top = above.Top + above.Height + height * (settings.LineSpacing - 1);
        }
        lines[lineCount++] = new() { Start = start, End = end, Width = width, Top = top, Height = height, Baseline = top + size * Ascent };
        Size = new(MathF.Max(Size.X, width), MathF.Max(Size.Y, top + height));
    }
}
