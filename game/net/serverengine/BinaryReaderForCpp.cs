using System.Text;

namespace TindralServerEngine;

/// <summary>Reads the little-endian values of control messages. Throws when fewer bytes are left than a value needs.</summary>
public sealed class BinaryReaderForCpp(Stream stream) : IDisposable
{
    readonly BinaryReader reader = new(stream);

    public void CheckSize(uint size)
    {
        if (reader.GetLengthLeft() < size) throw new BinaryReaderBufferUnderflowException();
    }

    public bool ReadBool() => Checked(sizeof(bool)).ReadBoolean();
    public int ReadInt32() => Checked(sizeof(int)).ReadInt32();
    public uint ReadUInt32() => Checked(sizeof(uint)).ReadUInt32();
    public long ReadInt64() => Checked(sizeof(long)).ReadInt64();
    public byte[] ReadRaw(int len) => Checked((uint)len).ReadBytes(len);
    public string ReadString() => Encoding.UTF8.GetString(ReadRaw(ReadSize()));
    public string? ReadOptionalString() => ReadBool() ? ReadString() : null;

    /// <summary>Reads the length of what follows. Throws when it is larger than the number of bytes left.</summary>
    public int ReadSize()
    {
        var size = ReadUInt32();
        CheckSize(size);
        return (int)size;
    }

    public Dictionary<string, string> ReadMap()
    {
        var map = new Dictionary<string, string>();
        for (var left = ReadSize(); left > 0; left--)
            if (!map.TryAdd(ReadString(), ReadString()))
                throw new IOException("A map holds a key twice.");
        return map;
    }

    public void Dispose() => reader.Dispose();

    BinaryReader Checked(uint size)
    {
        CheckSize(size);
        return reader;
    }
}

/// <summary>Thrown when a control message ends before all its fields are read.</summary>
public sealed class BinaryReaderBufferUnderflowException : EndOfStreamException;
