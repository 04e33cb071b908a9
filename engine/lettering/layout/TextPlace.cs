/*
 * Places a finished text layout in a rectangle by its alignment, using either the line boxes or
 * the visible ink of the letters. Of settles how many lines count and where the first begins;
 * ByInk then measures those lines and moves the result. LineStart adds the shift to each line's
 * aligned start.
 */
namespace Engine;

/// <summary>Where a laid out text stands in its rectangle. Top is the upper edge of the first line, y up.</summary>
internal readonly record struct TextPlace(float Left, float Right, float Side, float Top, int LineCount, float InkShift)
{
    public float LineStart(in TextLine line) => Left + (Right - Left - line.Width) * Side + InkShift;

    public static TextPlace Of(TextLayout layout, Rect rect, TextAlign align, bool byInk, bool cut)
    {
        // The remainder gives the column and the quotient the row, each as 0, 0.5 or 1: an align
        // of 5 gives side 1 and drop 0.5.
        var side = (int)align % 3 / 2f;
        var drop = (int)align / 3 / 2f;
        var lines = layout.Lines;
        var count = lines.Length;
        // One line stays even when it is too tall, since the height below needs a last line.
        if (cut)
            while (count > 1 && lines[count - 1].Top + lines[count - 1].Height > rect.height + 0.01f) count--;

        var height = lines[count - 1].Top + lines[count - 1].Height;
        var place = new TextPlace(rect.x, rect.xMax, side, rect.yMax - (rect.height - height) * drop, count, 0);
        return byInk ? place.ByInk(layout, rect, drop) : place;
    }

    TextPlace ByInk(TextLayout layout, Rect rect, float drop)
    {
        var ink = Rect.FromMinMax(float.MaxValue, float.MaxValue, float.MinValue, float.MinValue);
        foreach (ref readonly var line in layout.Lines[..LineCount])
            foreach (ref readonly var letter in layout.Letters[line.Start..line.End])
            {
                if (letter.Letter.IsBlank) continue;
                var (x, y, box, size) = (LineStart(line) + letter.X, Top - line.Baseline, letter.Letter.Ink, letter.Look.Size);
                ink = Rect.FromMinMax(
                    MathF.Min(ink.x, x + box.x * size), MathF.Min(ink.y, y + box.y * size),
                    MathF.Max(ink.xMax, x + box.xMax * size), MathF.Max(ink.yMax, y + box.yMax * size));
            }
        if (ink.width <= 0) return this;
        // With y up, ink.y is the lower edge, so drop 0 puts all spare height beneath the ink.
        var wanted = new Vector2(rect.x + (rect.width - ink.width) * Side, rect.y + (rect.height - ink.height) * (1 - drop));
        return this with { InkShift = wanted.X - ink.x, Top = Top + wanted.Y - ink.y };
    }
}
