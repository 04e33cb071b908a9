namespace Engine;

/// <summary>A letter as it is drawn: size in quarter pixels, shift to the right in quarters of a pixel. The rim of a word has a number of its own.</summary>
internal readonly record struct GlyphKey(int Face, ushort Letter, ushort Size, byte Shift, bool Bold, bool Italic, ulong Rim = 0);

/// <summary>A drawn letter, or the rim around a word, on its page.</summary>
internal sealed class Glyph
{
    public Glyph() => Unused = new(this);

    /// <summary>Null when there is nothing to see.</summary>
    public GlyphPage? Page;
    public GlyphKey Key;

    /// <summary>On the page, with a clear margin of one pixel around.</summary>
    public int X, Y, Width, Height;

    /// <summary>From the pen to the left and upper edge, in pixels, y down.</summary>
    public int Left, Top;

    /// <summary>How many texts show it. At 0 it may be dropped.</summary>
    public int Users;

    /// <summary>Its place in the list of those nobody shows, longest unused first.</summary>
    public readonly LinkedListNode<Glyph> Unused;

    /// <summary>With the margin.</summary>
    public Rect UV
    {
        get
        {
            var size = (float)GlyphPage.Size;
            return Rect.FromMinMax((X - 1) / size, (Y + Height + 1) / size, (X + Width + 1) / size, (Y - 1) / size);
        }
    }
}
