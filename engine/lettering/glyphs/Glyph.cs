namespace Engine;

/// <summary>A letter as it is drawn: its size, and how far right of a whole pixel it stands, both in steps. The rim of a word has a number of its own.</summary>
internal readonly record struct GlyphKey(int Face, ushort Letter, ushort Size, byte Shift, bool Bold, bool Italic, ulong Rim = 0)
{
    /// <summary>So many make a pixel.</summary>
    public const int Steps = 4;

    public float PixelSize => (float)Size / Steps;
    public float PixelShift => (float)Shift / Steps;

    /// <summary>The letter as it looks where the pen stands.</summary>
    public GlyphKey At(float pen) => this with { Shift = (byte)((pen - MathF.Floor(pen)) * Steps) };
}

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
