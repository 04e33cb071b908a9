using System.Buffers;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Holds pixels on their way to the graphics card, outside of the collected memory: a single page there would bring on a collection, and
/// with it a pause in the middle of a stage. Its content is undefined at first.
/// </summary>
internal sealed unsafe partial class PixelMemory(int length) : MemoryManager<byte>
{
    byte* start = Take((nuint)length);

#pragma warning disable CA2015 // For pictures that are read, but never drawn. Whoever uses the span still holds this object afterwards.
    ~PixelMemory() => Dispose(disposing: false);
#pragma warning restore CA2015

    public override Span<byte> GetSpan() => new(start, start is null ? 0 : length);
    public override MemoryHandle Pin(int elementIndex = 0) => new(start + elementIndex);
    public override void Unpin() { }

    protected override void Dispose(bool disposing)
    {
        if (!OperatingSystem.IsLinux()) NativeMemory.Free(start);
        else if (start is not null) _ = Unmap(start, (nuint)length);
        start = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>On Linux the system gives the memory, as the C library may be told to keep what is freed: see PictureMemory.</summary>
    static byte* Take(nuint length)
    {
        const int readAndWrite = 3, ownAndWithoutFile = 0x22;
        if (!OperatingSystem.IsLinux()) return (byte*)NativeMemory.Alloc(length);
        if (length == 0) return null;
        var start = Map(null, length, readAndWrite, ownAndWithoutFile, -1, 0);
        return (nint)start != -1 ? start : throw new OutOfMemoryException();
    }

    [LibraryImport("libc", EntryPoint = "mmap")]
    private static partial byte* Map(void* address, nuint length, int protection, int kind, int file, nint offset);

    [LibraryImport("libc", EntryPoint = "munmap")]
    private static partial int Unmap(void* start, nuint length);
}
