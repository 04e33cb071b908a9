using System.Buffers;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Holds pixels on their way to the graphics card, outside of the collected memory: a single page there would bring on a collection, and
/// with it a pause in the middle of a stage. Its content is undefined at first.
/// </summary>
internal sealed unsafe class PixelMemory(int length) : MemoryManager<byte>
{
    byte* start = (byte*)NativeMemory.Alloc((nuint)length);

#pragma warning disable CA2015 // For pictures that are read, but never drawn. Whoever uses the span still holds this object afterwards.
    ~PixelMemory() => Dispose(disposing: false);
#pragma warning restore CA2015

    public override Span<byte> GetSpan() => new(start, start is null ? 0 : length);
    public override MemoryHandle Pin(int elementIndex = 0) => new(start + elementIndex);
    public override void Unpin() { }

    protected override void Dispose(bool disposing)
    {
        NativeMemory.Free(start);
        start = null;
        GC.SuppressFinalize(this);
    }
}
