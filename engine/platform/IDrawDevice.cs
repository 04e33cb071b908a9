namespace Engine;

/// <summary>What drawing needs of a graphics card. Numbers name what lies there; 0 is none, or the window for targets.</summary>
internal interface IDrawDevice
{
    /// <summary>False: nobody looks, so cameras need not draw at all.</summary>
    bool IsWatched { get; }

    /// <summary>True where the processor draws, for want of a graphics card.</summary>
    bool IsSoftware => false;

    /// <summary>Pixels are premultiplied, the lowest row first; smaller copies follow one after the other. Without any the picture is undefined.</summary>
    int CreateTexture(int width, int height, ReadOnlySpan<byte> pixels, int mipCount);
    void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels);
    void SetSampling(int texture, WrapMode wrap, FilterMode filter, bool mips);
    void FreeTexture(int texture);

    /// <summary>A target draws into the texture given.</summary>
    int CreateTarget(int texture);
    void FreeTarget(int target);

    /// <summary>0 when it does not compile; the log says why.</summary>
    int CreateProgram(string vertexSource, string fragmentSource, out string log);
    int FindUniform(int program, string name);

    /// <summary>Corners and indices for the calls that follow.</summary>
    void Fill(ReadOnlySpan<DrawVertex> vertices, ReadOnlySpan<ushort> indices);
    void Begin(int target, int width, int height);
    void Clear(Color color);

    /// <summary>Pixels from the lower left; null: the whole picture.</summary>
    void SetClip(in PixelRect? clip);
    void SetBlending(in BlendState blending);
    void UseProgram(int program);
    void SetUniform(int location, Vector4 value, int parts);

    /// <summary>Lets a program read a texture through a slot of its own; slot 0 is the main texture.</summary>
    void BindTexture(int location, int slot, int texture);
    void Draw(int baseVertex, int firstIndex, int indexCount);

    /// <summary>Four bytes a pixel, premultiplied, the lowest row first. The window gives no alpha.</summary>
    void ReadPixels(int target, PixelRect part, Span<byte> pixels);
}

internal readonly record struct PixelRect(int X, int Y, int Width, int Height);

/// <summary>How a new colour joins what is there, in the numbers that materials use.</summary>
internal readonly record struct BlendState(int Operation, int Source, int Target, int SourceAlpha, int TargetAlpha)
{
    public static readonly BlendState Default = new(0, 1, 10, 1, 10);
}
