using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Keeps memory ready for pictures where the processor draws and they lie in the program's own memory. The system clears new memory when
/// it is first touched, which takes far longer than to copy a picture there: so some is touched ahead, and memory of old pictures is kept.
/// </summary>
internal static unsafe partial class PictureMemory
{
    /// <summary>The memory made ready, as much as the game comes to need; less would leave pieces too small for later pictures.</summary>
    const int Blocks = 16, BlockBytes = 32 << 20;

    /// <summary>
    /// The size from which on a picture gets memory of its own, which goes back to the system with it. Small pictures would settle in the gap
    /// that such a large one leaves, so that the next one needs new memory. Only places behind a curtain have pictures of this size.
    /// </summary>
    const int LargeBytes = 20 << 20;

    static delegate* unmanaged<HeapState> describe;
    static delegate* unmanaged<nuint, int> trim;

    /// <summary>The state of the C library's memory, in bytes and pieces.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct HeapState
    {
        public nuint Taken, FreeChunks, SmallChunks, Mappings, Mapped, Unused, SmallFree, Used, Free, Top;
    }

    public static void Prepare()
    {
        const int trimThreshold = -1, largeSize = -3, mostLarge = -4, pageBytes = 4096;
        // Only some C libraries have these options.
        if (!NativeLibrary.TryLoad("libc.so.6", out var library) || !NativeLibrary.TryGetExport(library, "mallopt", out var export)) return;
        var setOption = (delegate* unmanaged<int, int, int>)export;
        if (setOption(mostLarge, 0) == 0 || setOption(trimThreshold, int.MaxValue) == 0) return;
        // Allocated on this thread, which draws, since other threads have heaps of their own.
        var blocks = new nint[Blocks];
        foreach (ref var block in blocks.AsSpan()) block = (nint)NativeMemory.Alloc(BlockBytes);
        if (setOption(largeSize, LargeBytes) != 0) _ = setOption(mostLarge, ushort.MaxValue);
        // A thread of its own, since tasks are needed to read pictures meanwhile.
        new Thread(() =>
        {
            foreach (var block in blocks)
            {
                for (var i = 0; i < BlockBytes; i += pageBytes) ((byte*)block)[i] = 1;
                NativeMemory.Free((void*)block);
            }
        }) { IsBackground = true }.Start();
        if (!NativeLibrary.TryGetExport(library, "mallinfo2", out export)) return;
        describe = (delegate* unmanaged<HeapState>)export;
        trim = (delegate* unmanaged<nuint, int>)NativeLibrary.GetExport(library, "malloc_trim");
    }

    /// <summary>
    /// Makes a texture and its smaller copies in one piece of memory. The window library would first ask for the picture alone, and so let
    /// the renderer allocate it twice.
    /// The renderer compiles each program anew, in up to a fifth of a second, for every mixture of textures with and without copies, and of
    /// sides that are powers of two or not. So every texture gets room for a copy, and pages and letters avoid such sides.
    /// </summary>
    public static uint CreateTexture(int width, int height, byte* pixels, int mipCount)
    {
        const uint texture2D = 0x0DE1, rgba = 0x1908, rgba8 = 0x8058, unsignedByte = 0x1401;
        Tidy();
        var texture = Rlgl.LoadTexture(null, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.EnableTexture(texture);
        Reserve(texture2D, Math.Max(width, height) > 1 ? Math.Max(2, mipCount) : 1, rgba8, width, height);
        for (var copy = 0; copy < mipCount && pixels != null; copy++)
        {
            var (wide, high) = (Math.Max(1, width >> copy), Math.Max(1, height >> copy));
            Fill(texture2D, copy, 0, 0, wide, high, rgba, unsignedByte, pixels);
            pixels += wide * high * 4;
        }
        Rlgl.DisableTexture();
        return texture;
    }

    /// <summary>Gives memory of old pictures back to the system, once there is more of it than was made ready at first.</summary>
    static void Tidy()
    {
        if (describe != null && describe().Free > (nuint)Blocks * BlockBytes) _ = trim(0);
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glTexStorage2D")]
    private static partial void Reserve(uint kind, int mipCount, uint format, int width, int height);

    [LibraryImport("libGL.so.1", EntryPoint = "glTexSubImage2D")]
    private static partial void Fill(uint kind, int copy, int x, int y, int width, int height, uint format, uint type, byte* pixels);
}
