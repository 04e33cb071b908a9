/*
 * Carries out the engine's drawing through Raylib's thin OpenGL layer, so a window must be open
 * before it is created and until it is disposed. Fill uploads the corners and indices into the
 * next of a ring of buffers, and each Draw reads from the buffer filled last. In between, Begin,
 * SetClip, SetBlending, UseProgram, SetUniform and BindTexture set the state that a Draw uses. The
 * bound program and the last blending are remembered, because the library disturbs OpenGL's state
 * when it changes blending or draws for itself. Textures, targets and programs are handed out as
 * OpenGL's own numbers, cast to int.
 */
using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>Draws with desktop OpenGL.</summary>
internal sealed unsafe class WindowDevice : IDrawDevice, IDisposable
{
    /// <summary>How many buffers for corners take turns, so that none is filled while the card still draws from it.</summary>
    const int Buffers = 4;

    /// <summary>Favours larger copies of a picture, in hundredths of a level: down to two thirds of its size it is drawn whole.</summary>
    const int SharperBias = -65;

    /// <summary>Keeps the renderer from drawing the copy that <see cref="PictureMemory"/> makes room for and nobody fills.</summary>
    const int WholeBias = -1600;

    /// <summary>The number of values of a corner that <see cref="PointAt"/> hands to the shader.</summary>
    const uint CornerAttributes = 7;

    /// <summary>
    /// An Array of 0 means that nothing has been created yet. The byte counts are the room in the
    /// buffers, not what is in use, and BaseVertex is the corner that the attributes start from at
    /// present.
    /// </summary>
    struct CornerBuffer
    {
        public uint Array, Vertices, Indices;
        public int VertexBytes, IndexBytes, BaseVertex;
    }

    // Blend factors, at the numbers that materials use for them.
    static readonly int[] factors =
    [
        Rlgl.ZERO, Rlgl.ONE, Rlgl.DST_COLOR, Rlgl.SRC_COLOR, Rlgl.ONE_MINUS_DST_COLOR, Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_COLOR,
        Rlgl.DST_ALPHA, Rlgl.ONE_MINUS_DST_ALPHA, Rlgl.SRC_ALPHA_SATURATE, Rlgl.ONE_MINUS_SRC_ALPHA,
    ];

    /// <summary>
    /// Indexed by the operation's number in a BlendState, so the order must stay.
    /// </summary>
    static readonly int[] operations = [Rlgl.FUNC_ADD, Rlgl.FUNC_SUBTRACT, Rlgl.FUNC_REVERSE_SUBTRACT, Rlgl.MIN, Rlgl.MAX];

    readonly CornerBuffer[] buffers = new CornerBuffer[Buffers];

    /// <summary>The texture that each target draws into.</summary>
    readonly Dictionary<int, int> targets = [];

    /// <summary>The width and height of each texture.</summary>
    readonly Dictionary<int, (int Width, int Height)> sizes = [];
    /// <summary>
    /// The index of the buffer that Fill wrote last.
    /// </summary>
    int current;
    /// <summary>
    /// Kept so that SetBlending can bind the program again.
    /// </summary>
    uint program;
    /// <summary>
    /// Null when the state on the card is unknown, which makes the next SetBlending send
    /// everything.
    /// </summary>
    BlendState? blending;

    public WindowDevice()
    {
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        if (IsSoftware) PictureMemory.Prepare();
    }

    public bool IsWatched => true;
    /// <summary>
    /// Found out before the constructor's body runs, which already depends on it.
    /// </summary>
    public bool IsSoftware { get; } = DrawsOnProcessor();

    public int CreateTexture(int width, int height, ReadOnlySpan<byte> pixels, int mipCount)
    {
        uint texture;
        // An empty span is pinned as null, for which Rlgl.LoadTexture reserves the texture without
        // filling it.
        fixed (byte* start = pixels)
            texture = IsSoftware
                ? PictureMemory.CreateTexture(width, height, start, mipCount)
                : Rlgl.LoadTexture(start, width, height, PixelFormat.UncompressedR8G8B8A8, mipCount);
        sizes[(int)texture] = (width, height);
        return (int)texture;
    }

    /// <summary>
    /// Replaces pixels of the full-size picture only; smaller copies keep their old content.
    /// </summary>
    public void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        fixed (byte* start = pixels)
            Rlgl.UpdateTexture((uint)texture, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, start);
    }

    public void SetSampling(int texture, WrapMode wrap, FilterMode filter, bool mips)
    {
        var edge = wrap == WrapMode.Repeat ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters((uint)texture, Rlgl.TEXTURE_WRAP_S, edge);
        Rlgl.TextureParameters((uint)texture, Rlgl.TEXTURE_WRAP_T, edge);
        // The library divides the bias by 100. At half size, level 1 becomes 1 - 0.65 = 0.35, so
        // the full-size copy outweighs the half-size one.
        if (mips || IsSoftware) Rlgl.TextureParameters((uint)texture, Rlgl.TEXTURE_MIPMAP_BIAS_RATIO, mips ? SharperBias : WholeBias);
        var near = filter == FilterMode.Point ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR;
        Rlgl.TextureParameters((uint)texture, Rlgl.TEXTURE_MAG_FILTER, near);
        // Smaller copies are only read with a mipmap filter, and only shrinking uses them, so the
        // filter for enlarging above stays plain.
        Rlgl.TextureParameters((uint)texture, Rlgl.TEXTURE_MIN_FILTER, (mips || IsSoftware) && filter != FilterMode.Point ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : near);
    }

    public void FreeTexture(int texture)
    {
        sizes.Remove(texture);
        Rlgl.UnloadTexture((uint)texture);
    }

    /// <summary>
    /// The target draws into the texture but doesn't own it: FreeTarget leaves the texture alive,
    /// and FreeTexture has to release it. The window is the active target afterwards.
    /// </summary>
    public int CreateTarget(int texture)
    {
        var target = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(target, (uint)texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.DisableFramebuffer();
        targets[(int)target] = texture;
        return (int)target;
    }

    public void FreeTarget(int target)
    {
        targets.Remove(target);
        Rlgl.UnloadFramebuffer((uint)target);
    }

    public int CreateProgram(string vertexSource, string fragmentSource, out string log)
    {
        using var messages = WindowMessages.Collect();
        // Both are compiled before either is checked, so that the log holds the errors of both. A
        // 0 from either makes the program 0, too.
        var (vertex, fragment) = (Compile(vertexSource, ShaderType.Vertex), Compile(fragmentSource, ShaderType.Fragment));
        var program = vertex == 0 || fragment == 0 ? 0 : Rlgl.LoadShaderProgram(vertex, fragment);
        log = messages.Text;
        return (int)program;
    }

    /// <summary>
    /// Gives -1 for a name that the program doesn't use; SetUniform and BindTexture skip such a
    /// location. The added zero ends the text for the C library.
    /// </summary>
    public int FindUniform(int program, string name)
    {
        fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0'))
            return Rlgl.GetLocationUniform((uint)program, (sbyte*)text);
    }

    public void Fill(ReadOnlySpan<DrawVertex> vertices, ReadOnlySpan<ushort> indices)
    {
        current = (current + 1) % Buffers;
        ref var buffer = ref buffers[current];
        var (vertexBytes, indexBytes) = (vertices.Length * DrawVertex.Size, indices.Length * sizeof(ushort));
        if (buffer.Array == 0 || vertexBytes > buffer.VertexBytes || indexBytes > buffer.IndexBytes) Grow(ref buffer, vertexBytes, indexBytes);
        // The binding of an index buffer belongs to the bound vertex array, so this array must be
        // bound before the indices are uploaded, or another array would be changed.
        Rlgl.EnableVertexArray(buffer.Array);
        fixed (DrawVertex* start = vertices)
            if (vertexBytes > 0) Rlgl.UpdateVertexBuffer(buffer.Vertices, start, vertexBytes, 0);
        fixed (ushort* start = indices)
            if (indexBytes > 0) Rlgl.UpdateVertexBufferElements(buffer.Indices, start, indexBytes, 0);
        // The buffer may still point at the base of its last Draw from an earlier turn.
        PointAt(ref buffer, 0);
        // At the start and end of windows the library draws a little itself, and leaves its own settings behind.
        blending = null;
    }

    public void Begin(int target, int width, int height)
    {
        if (target == 0) Rlgl.DisableFramebuffer();
        else Rlgl.EnableFramebuffer((uint)target);
        // A clip left from the previous target would also limit a Clear.
        Rlgl.DisableScissorTest();
        Rlgl.Viewport(0, 0, width, height);
    }

    public void Clear(Color color)
    {
        Color32 bytes = color;
        // Clearing bypasses blending, so the colour is multiplied by its alpha here.
        bytes = bytes.Premultiplied();
        Rlgl.ClearColor(bytes.r, bytes.g, bytes.b, bytes.a);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>
    /// Null lifts the clip. OpenGL counts the rectangle's Y from the lowest row.
    /// </summary>
    public void SetClip(in PixelRect? clip)
    {
        if (clip is not { } rect)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(rect.X, rect.Y, rect.Width, rect.Height);
    }

    public void SetBlending(in BlendState wanted)
    {
        if (blending == wanted) return;
        blending = wanted;
        var operation = operations[Math.Clamp(wanted.Operation, 0, operations.Length - 1)];
        // The factors are only stored here; setting the mode below applies them, so the order
        // matters.
        Rlgl.SetBlendFactorsSeparate(Factor(wanted.Source), Factor(wanted.Target), Factor(wanted.SourceAlpha), Factor(wanted.TargetAlpha), operation, operation);
        Rlgl.SetBlendMode(Raylib_cs.BlendMode.CustomSeparate);
        // The library finishes its own drawing at every change, and unbinds the buffers and the program.
        Rlgl.EnableVertexArray(buffers[current].Array);
        Rlgl.EnableShader(program);
    }

    public void UseProgram(int program) => Rlgl.EnableShader(this.program = (uint)program);

    public void SetUniform(int location, Vector4 value, int parts)
    {
        // Acts on the bound program, so UseProgram comes first. With one part only X is sent,
        // otherwise all four values.
        if (location >= 0) Rlgl.SetUniform(location, &value, (int)(parts == 1 ? ShaderUniformDataType.Float : ShaderUniformDataType.Vec4), 1);
    }

    public void BindTexture(int location, int slot, int texture)
    {
        if (location < 0) return;
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture((uint)texture);
        // A sampler holds the number of the slot, not of the texture.
        Rlgl.SetUniform(location, &slot, (int)ShaderUniformDataType.Int, 1);
        // Sending a texture to the card empties the active slot, so slot 0 is made active: the main texture is bound last.
        if (slot != 0) Rlgl.ActiveTextureSlot(0);
    }

    /// <summary>
    /// The indices are relative to baseVertex, and firstIndex counts indices, not bytes. Needs the
    /// vertex array that Fill or SetBlending left bound.
    /// </summary>
    public void Draw(int baseVertex, int firstIndex, int indexCount)
    {
        ref var buffer = ref buffers[current];
        if (buffer.BaseVertex != baseVertex) PointAt(ref buffer, baseVertex);
        Rlgl.DrawVertexArrayElements(firstIndex, indexCount, null);
    }

    /// <summary>
    /// Fills the span with tightly packed rows of four bytes a pixel, lowest row first, for a part
    /// measured from the bottom left. Target 0 is the window.
    /// </summary>
    public void ReadPixels(int target, PixelRect part, Span<byte> pixels)
    {
        if (target != 0)
        {
            // The pixels of textures begin with the lowest row.
            var (width, height) = sizes[targets[target]];
            var all = (byte*)Rlgl.ReadTexturePixels((uint)targets[target], width, height, PixelFormat.UncompressedR8G8B8A8);
            CopyPart(new(all, width * height * 4), width, part, pixels, part.Y, 1);
            Raylib.MemFree(all);
            return;
        }
        // The pixels of the window begin with the top row.
        var (full, rows) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Rlgl.DisableFramebuffer();
        var screen = Rlgl.ReadScreenPixels(full, rows);
        // Walks upwards from the bottom: with 600 rows and a part at Y 0, row 599 is copied first,
        // then 598.
        CopyPart(new(screen, full * rows * 4), full, part, pixels, rows - 1 - part.Y, -1);
        Raylib.MemFree(screen);
    }

    public void Dispose()
    {
        foreach (var buffer in buffers) Unload(buffer);
    }

    /// <summary>
    /// Copies row by row from firstRow on, moving by step in the source. The span needs room for
    /// Width * Height * 4 bytes, or the copy throws.
    /// </summary>
    static void CopyPart(ReadOnlySpan<byte> all, int width, PixelRect part, Span<byte> pixels, int firstRow, int step)
    {
        for (var row = 0; row < part.Height; row++)
            all.Slice(((firstRow + row * step) * width + part.X) * 4, part.Width * 4).CopyTo(pixels[(row * part.Width * 4)..]);
    }

    /// <summary>Whether the processor draws the picture. False for versions below 4, which lack what the shaders for this case need.</summary>
    static bool DrawsOnProcessor()
    {
        const uint Renderer = 0x1F01, Version = 0x1F02;
        if (!NativeLibrary.TryLoad("libGL.so.1", out var library) || !NativeLibrary.TryGetExport(library, "glGetString", out var export)) return false;
        var getString = (delegate* unmanaged<uint, nint>)export;
        // The text is null without a current OpenGL context, which counts as false. A version
        // beginning with "4.5" passes, one with "3.3" doesn't.
        return Marshal.PtrToStringUTF8(getString(Renderer))?.StartsWith("llvmpipe", StringComparison.Ordinal) == true
            && Marshal.PtrToStringUTF8(getString(Version)) is [>= '4' and <= '9', ..];
    }

    /// <summary>
    /// Numbers outside the table take its nearest end.
    /// </summary>
    static int Factor(int number) => factors[Math.Clamp(number, 0, factors.Length - 1)];

    static uint Compile(string source, ShaderType type)
    {
        fixed (byte* text = Encoding.UTF8.GetBytes(source + '\0'))
            return Rlgl.CompileShader((sbyte*)text, (int)type);
    }

    /// <summary>
    /// Replaces both buffers even when just one is too small, sized by this fill alone and rounded
    /// up to a power of two: 70,000 bytes of corners get 131,072. Old content is lost, so Fill
    /// uploads afterwards.
    /// </summary>
    static void Grow(ref CornerBuffer buffer, int vertexBytes, int indexBytes)
    {
        Unload(buffer);
        buffer.VertexBytes = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(vertexBytes, 1 << 16));
        buffer.IndexBytes = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(indexBytes, 1 << 14));
        buffer.Array = Rlgl.LoadVertexArray();
        // Bound first, because the array records the index buffer and the enabled attributes that
        // follow.
        Rlgl.EnableVertexArray(buffer.Array);
        buffer.Vertices = Rlgl.LoadVertexBuffer(null, buffer.VertexBytes, dynamic: true);
        buffer.Indices = Rlgl.LoadVertexBufferElement(null, buffer.IndexBytes, dynamic: true);
        for (var i = 0u; i < CornerAttributes; i++) Rlgl.EnableVertexAttribute(i);
    }

    static void Unload(in CornerBuffer buffer)
    {
        if (buffer.Array == 0) return;
        Rlgl.UnloadVertexArray(buffer.Array);
        Rlgl.UnloadVertexBuffer(buffer.Vertices);
        Rlgl.UnloadVertexBuffer(buffer.Indices);
    }

    /// <summary>Moves the start that indices count from, to reach corners beyond 65,000, as indices are short.</summary>
    static void PointAt(ref CornerBuffer buffer, int baseVertex)
    {
        buffer.BaseVertex = baseVertex;
        var start = baseVertex * DrawVertex.Size;
        // Each attribute remembers the buffer that is bound when it is set.
        Rlgl.EnableVertexBuffer(buffer.Vertices);
        // Offsets and types must match the layout of DrawVertex, and the first numbers the
        // shader's inputs: 8 bytes of floats, 4 of bytes, 8, 8 and 4 of floats, then twice 4 of
        // bytes. Normalized bytes reach the shader as 0 to 1.
        Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, normalized: false, DrawVertex.Size, start);
        Rlgl.SetVertexAttribute(1, 4, Rlgl.UNSIGNED_BYTE, normalized: true, DrawVertex.Size, start + 8);
        Rlgl.SetVertexAttribute(2, 2, Rlgl.FLOAT, normalized: false, DrawVertex.Size, start + 12);
        Rlgl.SetVertexAttribute(3, 2, Rlgl.FLOAT, normalized: false, DrawVertex.Size, start + 20);
        Rlgl.SetVertexAttribute(4, 1, Rlgl.FLOAT, normalized: false, DrawVertex.Size, start + 28);
        Rlgl.SetVertexAttribute(5, 4, Rlgl.UNSIGNED_BYTE, normalized: true, DrawVertex.Size, start + 32);
        Rlgl.SetVertexAttribute(6, 4, Rlgl.UNSIGNED_BYTE, normalized: true, DrawVertex.Size, start + 36);
    }
}
