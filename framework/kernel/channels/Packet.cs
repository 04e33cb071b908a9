using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>The bytes that a channel sends or receives at once. Reader and writer share one position.</summary>
public sealed class Packet : IDisposable
{
    public const int DEFAULT_CAPACITY = 128;
    public const int HEADER_SIZE = 4;

    public Packet(int capacity = DEFAULT_CAPACITY) => Open(new MemoryStream(capacity));

    /// <summary>Over bytes that exist; it cannot grow.</summary>
    public Packet(byte[] buffer) => Open(Over(buffer));

    public MemoryStream Memory { get; private set; }
    public BinaryReader Reader { get; private set; }
    public BinaryWriter Writer { get; private set; }

    /// <summary>Goes ahead of the body on a stream.</summary>
    public byte[] HeaderData { get; } = new byte[HEADER_SIZE];

    /// <summary>The stream's own array; what lies past <see cref="Length"/> is not part of the packet.</summary>
    public byte[] Buffer => Memory.GetBuffer();

    /// <summary>A copy of the body.</summary>
    public byte[] Data => Memory.ToArray();
    public long Length => Memory.Length;
    public long Capacity => Memory.Capacity;

    public void SetHeader(int value) => BinaryPrimitives.WriteInt32LittleEndian(HeaderData, value);
    public void SetLength(long length) => Memory.SetLength(length);
    public void Flush() => Writer.Flush();

    /// <summary>Empties the packet; its capacity stays.</summary>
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
