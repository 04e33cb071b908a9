using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>The bytes that a channel sends or receives as one unit. Reader and writer share one position.</summary>
public sealed class Packet : IDisposable
{
    public const int DEFAULT_CAPACITY = 128;
    public const int HEADER_SIZE = 4;

    public Packet(int capacity = DEFAULT_CAPACITY) => Open(new MemoryStream(capacity));

    /// <summary>Creates a packet over existing bytes; it can't grow.</summary>
    public Packet(byte[] buffer) => Open(Over(buffer));

    public MemoryStream Memory { get; private set; }
    public BinaryReader Reader { get; private set; }
    public BinaryWriter Writer { get; private set; }

    /// <summary>The bytes that are sent before the body.</summary>
    public byte[] HeaderData { get; } = new byte[HEADER_SIZE];

    /// <summary>The stream's own array, not a copy. What lies beyond <see cref="Length"/> is not part of the packet.</summary>
    public byte[] Buffer => Memory.GetBuffer();

    /// <summary>A copy of the body.</summary>
    public byte[] Data => Memory.ToArray();
    public long Length => Memory.Length;
    public long Capacity => Memory.Capacity;

    public void SetHeader(int value) => BinaryPrimitives.WriteInt32LittleEndian(HeaderData, value);
    public void SetLength(long length) => Memory.SetLength(length);
    public void Flush() => Writer.Flush();

    /// <summary>Empties the packet, but keeps its capacity.</summary>
    public void Reset() => Memory.SetLength(0);

    public void Close() => Dispose();

    public void Dispose()
    {
        Writer.Dispose();
        Reader.Dispose();
    }

    public void Realloc(byte[] buffer)
    {
        Dispose();
        Open(Over(buffer));
    }

    static MemoryStream Over(byte[] buffer) => new(buffer, 0, buffer.Length, writable: true, publiclyVisible: true);

    [MemberNotNull(nameof(Memory), nameof(Reader), nameof(Writer))]
    void Open(MemoryStream memory)
    {
        Memory = memory;
        Reader = new BinaryReader(memory);
        Writer = new BinaryWriter(memory);
    }
}
