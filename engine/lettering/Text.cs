namespace Engine;

[Flags]
public enum FontStyle { Normal, Bold, Italic }

public enum TextAlign { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }
public enum TextOverflow { Wrap, RunOn, Cut }

/// <summary>Shows words in the interface.</summary>
public class Text : Graphic
{
    /// <summary>The most lines that are made even in a text that isn't centred; a longer one is a paragraph and fills its width.</summary>
    const int LinesOfLabel = 3;

    static readonly TextLayout Layout = new();

    string value = "";
    List<Glyph> shown = [], before = [];

    [Setting("text")] public string Value { get => value; set => Set(ref this.value, value ?? ""); }
    public Font? Font { get; set => Set(ref field, value); }

    /// <summary>The size of the letters in canvas units.</summary>
    public int FontSize { get; set => Set(ref field, value); } = 24;
    public FontStyle Style { get; set => Set(ref field, value); }
    public TextAlign Align { get; set => Set(ref field, value, changesSize: false); } = TextAlign.MiddleCenter;

    /// <summary>Multiplies the distance from line to line.</summary>
    public float LineSpacing { get; set => Set(ref field, value); } = 1;
    public bool RichText { get; set => Set(ref field, value); } = true;

    /// <summary>Aligns the visible ink instead of the lines, as a single sign in the middle of a button needs it.</summary>
    public bool AlignByGeometry { get; set => Set(ref field, value, changesSize: false); }

    /// <summary>What happens to a line that is too long: Wrap or RunOn.</summary>
    public TextOverflow Horizontal { get; set => Set(ref field, value); }

    /// <summary>What happens to lines that don't fit below each other: Cut or RunOn. The first line is never cut.</summary>
    public TextOverflow Vertical { get; set => Set(ref field, value, changesSize: false); } = TextOverflow.RunOn;

    /// <summary>Whether the text takes the largest size, between the two limits, at which it fits.</summary>
    public bool BestFit { get; set => Set(ref field, value); }
    public int MinSize { get; set => Set(ref field, value); } = 10;
    public int MaxSize { get; set => Set(ref field, value); } = 40;

    public override float PreferredWidth => TextMeasure.Size(value, Settings(FontSize, 0)).X;
    public override float PreferredHeight => TextMeasure.Size(value, Settings(FontSize, WrapWidth)).Y;

    bool IsCentered => Align is TextAlign.UpperCenter or TextAlign.MiddleCenter or TextAlign.LowerCenter;
    float WrapWidth => Horizontal == TextOverflow.Wrap ? MathF.Max(RectTr.Rect.width, 0.01f) : 0;

    /// <summary>Tells how the text comes out in its present rectangle: its size, its lines and whether a word was broken.</summary>
    public TextFit Measure()
    {
        var size = FillLayout();
        return new(size, Layout.Size, Layout.Lines.Length, Layout.BrokeWord);
    }

    /// <summary>The place of the caret before a character, at the middle of the line's height, seen from the pivot.</summary>
    internal Vector2 CaretAt(int index)
    {
        var place = LayOut();
        foreach (ref readonly var line in Layout.Lines)
        {
            var isLast = line.End == Layout.Letters.Length;
            var x = place.LineStart(line);
            for (var i = line.Start; i < line.End; i++)
            {
                ref readonly var letter = ref Layout.Letters[i];
                if (letter.Index >= index) return new(x + letter.X, place.Top - line.Top - line.Height / 2);
                if (i == line.End - 1 && (isLast || Layout.Letters[line.End].Index >= index))
                    return new(x + letter.X + letter.Advance, place.Top - line.Top - line.Height / 2);
            }
            if (line.Start == line.End && (isLast || Layout.Letters[line.End].Index >= index))
                return new(x, place.Top - line.Top - line.Height / 2);
        }
        return default;
    }

    /// <summary>The index of the character whose left edge is nearest to a point, which is seen from the pivot.</summary>
    internal int IndexAt(Vector2 point)
    {
        var place = LayOut();
        foreach (ref readonly var line in Layout.Lines)
        {
            var isLast = line.End == Layout.Letters.Length;
            if (point.Y < place.Top - line.Top - line.Height && !isLast) continue;
            var x = point.X - place.LineStart(line);
            for (var i = line.Start; i < line.End; i++)
            {
                ref readonly var letter = ref Layout.Letters[i];
                if (x < letter.X + letter.Advance / 2) return letter.Index;
            }
            return isLast ? value.Length : Layout.Letters[line.End].Index;
        }
        return value.Length;
    }

    protected internal override void Build(MeshBuilder mesh)
    {
        (shown, before) = (before, shown);
        var place = LayOut();
        var brush = new TextBrush(mesh, Layout, place, PixelGrid.Of(this), shown);
        var alpha = Color.a;
        var (outline, shadow) = (GetComponent<TextOutline>(), GetComponent<TextShadow>());
        var rim = outline is { Enabled: true } ? outline.Width : 0;
        if (shadow is { Enabled: true })
        {
            var color = shadow.ShownColor(alpha);
            if (rim > 0) brush.DrawRims(color, rim, shadow.Offset.Length() < rim, shadow.Offset);
            else brush.DrawLetters(color, own: false, shadow.Offset);
        }
        if (rim > 0) brush.DrawRims(outline!.ShownColor(alpha), rim, open: true);
        brush.DrawLetters(Color, own: true);
        ReleaseBefore();
    }

    /// <summary>Draws the letters anew, as another window size needs letters of another size.</summary>
    protected internal override void OnCanvasHierarchyChanged() => SetVerticesDirty();

    protected internal override void OnDisable()
    {
        base.OnDisable();
        (shown, before) = (before, shown);
        ReleaseBefore();
    }

    /// <summary>Gives back the letters shown before, once the new ones are taken, so that none that stays is dropped in between.</summary>
    void ReleaseBefore()
    {
        foreach (var glyph in before) GlyphAtlas.Release(glyph);
        before.Clear();
    }

    TextPlace LayOut()
    {
        FillLayout();
        return TextPlace.Of(Layout, RectTr.Rect, Align, AlignByGeometry, Vertical == TextOverflow.Cut);
    }

    /// <summary>Lays the text out and returns the font size that it got.</summary>
    int FillLayout()
    {
        var size = BestFit ? BestSize(RectTr.Rect, WrapWidth) : FontSize;
        var settings = Settings(size, WrapWidth);
        Layout.Fill(value, settings);
        if (IsCentered || Layout.Lines.Length <= LinesOfLabel) Layout.EvenLines(settings);
        return size;
    }

    int BestSize(Rect rect, float wrap)
    {
        var (low, high) = (Math.Max(1, MinSize), Math.Max(MinSize, MaxSize));
        while (low < high)
        {
            var size = (low + high + 1) / 2;
            Layout.Fill(value, Settings(size, wrap));
            var fits = Layout.Size.Y <= rect.height + 0.01f && Layout.Size.X <= rect.width + 0.01f && !Layout.BrokeWord;
            (low, high) = fits ? (size, high) : (low, size - 1);
        }
        return low;
    }

    TextSettings Settings(int size, float width) => new(Font.OrNull() ?? Engine.Font.Standard, size, Style, width, RichText, LineSpacing);

    void Set<T>(ref T member, T value, bool changesSize = true)
    {
        if (EqualityComparer<T>.Default.Equals(member, value)) return;
        member = value;
        SetVerticesDirty();
        if (changesSize) SetLayoutDirty();
    }
}
