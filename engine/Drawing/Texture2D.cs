namespace Engine;

/// <summary>A picture whose pixels code can read and write; the first row is the lowest.</summary>
public sealed class Texture2D : Texture
{
    public Texture2D(int width, int height, TextureFormat format = TextureFormat.RGBA32, bool mips = false) => throw new NotImplementedException();

    /// <summary>Null when the bytes are damaged.</summary>
    public static Texture2D? FromBytes(byte[] pngOrJpg) => throw new NotImplementedException();
    public byte[] EncodePng() => throw new NotImplementedException();
    public Color32[] GetPixels() => throw new NotImplementedException();
    public void SetPixels(Color32[] pixels) => throw new NotImplementedException();

    /// <summary>Between pixels; both from 0 to 1.</summary>
    public Color Sample(float u, float v) => throw new NotImplementedException();

    /// <summary>Copies from what <see cref="Graphics.Target"/> shows.</summary>
    public void ReadTarget(Rect source, int x, int y) => throw new NotImplementedException();

    /// <summary>Sends a part straight to the graphics card, premultiplied and row by row from y on; glyph pages keep no copy.</summary>
    internal void Write(int x, int y, int width, int height, ReadOnlySpan<Color32> pixels) => throw new NotImplementedException();

    /// <summary>Sends changed pixels to the graphics card.</summary>
    public void Apply() => throw new NotImplementedException();
}
