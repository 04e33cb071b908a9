/*
 * Answers drawing calls without a graphics card: creating calls hand out fresh numbers, reading
 * yields zeros, and the rest is ignored or only counted.
 */
namespace Engine;

/// <summary>A graphics device that draws nothing, and counts the calls for tests.</summary>
internal sealed class HeadlessDevice : IDrawDevice
{
    /// <summary>
    /// Shared by textures, targets and programs, and raised before use: a texture, its target and a
    /// program made in turn get 1, 2 and 3, which leaves 0 to mean none.
    /// </summary>
    int last;

    /// <summary>Whether cameras draw; tests switch it on.</summary>
    public bool IsWatched { get; set; }
    /// <summary>
    /// Never reset, so measuring one step takes the difference of two readings.
    /// </summary>
    public int Fills { get; private set; }
    public int Draws { get; private set; }

    public int CreateTexture(int width, int height, ReadOnlySpan<byte> pixels, int mipCount) => ++last;
    public void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels) { }
    public void SetSampling(int texture, WrapMode wrap, FilterMode filter, bool mips) { }
    public void FreeTexture(int texture) { }
    public int CreateTarget(int texture) => ++last;
    public void FreeTarget(int target) { }

    /// <summary>
    /// The number isn't 0, so callers take any source as compiled.
    /// </summary>
    public int CreateProgram(string vertexSource, string fragmentSource, out string log)
    {
        log = "";
        return ++last;
    }

    public int FindUniform(int program, string name) => 0;
    public void Fill(ReadOnlySpan<DrawVertex> vertices, ReadOnlySpan<ushort> indices) => Fills++;
    public void Begin(int target, int width, int height) { }
    public void Clear(Color color) { }
    public void SetClip(in PixelRect? clip) { }
    public void SetBlending(in BlendState blending) { }
    public void UseProgram(int program) { }
    public void SetUniform(int location, Vector4 value, int parts) { }
    public void BindTexture(int location, int slot, int texture) { }
    public void Draw(int baseVertex, int firstIndex, int indexCount) => Draws++;
    /// <summary>
    /// Zeroes the whole span, whatever the part's size, so no old buffer content passes for a
    /// picture.
    /// </summary>
    public void ReadPixels(int target, PixelRect part, Span<byte> pixels) => pixels.Clear();
}
