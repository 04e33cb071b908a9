namespace Engine;

/// <summary>
/// What a drawn letter depends on: besides its look, its size and its place between two pixels, both in steps of a pixel.
/// For the rim around a word, <c>Rim</c> is a number made from all its letters.
/// </summary>
internal readonly record struct GlyphKey(int Face, ushort Letter, ushort Size, byte Shift, bool Bold, bool Italic, ulong Rim = 0)
{
    /// <summary>How many steps make one pixel.</summary>
    public const int Steps = 4;

    public float PixelSize => (float)Size / Steps;
    public float PixelShift => (float)Shift / Steps;

    /// <summary>The same letter for a pen position, as it looks between two pixels.</summary>
    public GlyphKey At(float pen) => this with { Shift = (byte)((pen - MathF.Floor(pen)) * Steps) };
}

/// <summary>A drawn letter, or the rim around a word, and its place on a page.</summary>
internal sealed class Glyph
{
    public Glyph() => Unused = new(this);

    /// <summary>The page that the letter lies on; null when it has nothing visible.</summary>
    public GlyphPage? Page;
    public GlyphKey Key;

    /// <summary>The place and size on the page, without the clear margin of one pixel around.</summary>
    public int X, Y, Width, Height;

    /// <summary>The distances from the pen to the left and upper edge, in pixels, y down.</summary>
    public int Left, Top;

    /// <summary>How many texts show the letter. At 0 it may be dropped.</summary>
    public int Users;

    /// <summary>The letter's entry in the list of letters that no text shows, the longest unused first.</summary>
    public readonly LinkedListNode<Glyph> Unused;

    /// <summary>The place on the texture from 0 to 1, with the margin.</summary>
    public Rect UV
    {
        get
        {
            var size = (float)GlyphPage.Size;
            return Rect.FromMinMax((X - 1) / size, (Y + Height + 1) / size, (X + Width + 1) / size, (Y - 1) / size);
        }
    }
}
