namespace Engine;

/// <summary>What drawing needs of a graphics card. Everything there has a number; 0 is none, or the window as a target.</summary>
internal interface IDrawDevice
{
    /// <summary>Whether anybody looks; if not, cameras need not draw at all.</summary>
    bool IsWatched { get; }

    /// <summary>Whether the processor draws, because there is no graphics card.</summary>
    bool IsSoftware => false;

    /// <summary>Makes a texture from premultiplied pixels, lowest row first, and smaller copies. Without pixels it is undefined.</summary>
    int CreateTexture(int width, int height, ReadOnlySpan<byte> pixels, int mipCount);
    void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels);
    void SetSampling(int texture, WrapMode wrap, FilterMode filter, bool mips);
    void FreeTexture(int texture);

    /// <summary>Makes a target that draws into a texture.</summary>
    int CreateTarget(int texture);
    void FreeTarget(int target);

    /// <summary>Compiles a program; 0 when that fails, and the log says why.</summary>
    int CreateProgram(string vertexSource, string fragmentSource, out string log);
    int FindUniform(int program, string name);

    /// <summary>Sends the corners and indices for the following calls of <see cref="Draw"/>.</summary>
    void Fill(ReadOnlySpan<DrawVertex> vertices, ReadOnlySpan<ushort> indices);
    void Begin(int target, int width, int height);
    void Clear(Color color);

    /// <summary>Limits drawing to a part of the picture, in pixels from the lower left; null for the whole picture.</summary>
    void SetClip(in PixelRect? clip);
    void SetBlending(in BlendState blending);
    void UseProgram(int program);
    void SetUniform(int location, Vector4 value, int parts);

    /// <summary>Lets the program read a texture through a numbered slot; slot 0 is for the main texture.</summary>
    void BindTexture(int location, int slot, int texture);
    void Draw(int baseVertex, int firstIndex, int indexCount);

    /// <summary>Reads pixels: four bytes each, premultiplied, lowest row first. Those of the window have no alpha.</summary>
    void ReadPixels(int target, PixelRect part, Span<byte> pixels);
}

internal readonly record struct PixelRect(int X, int Y, int Width, int Height);

/// <summary>How a new colour is blended with the one below, in the numbers that materials use.</summary>
internal readonly record struct BlendState(int Operation, int Source, int Target, int SourceAlpha, int TargetAlpha)
{
    public static readonly BlendState Default = new(0, 1, 10, 1, 10);
}
