using System.Buffers.Binary;

namespace Quorin;

/// <summary>A hash of 16 bytes.</summary>
public readonly record struct HashValue128
{
    public static readonly HashValue128 INVALID;

    public HashValue128(byte[] digest)
    {
        if (digest.Length != 16) throw new ArgumentException("Buffer length invalid: " + digest.Length);
        Lo = BinaryPrimitives.ReadInt64LittleEndian(digest);
        Hi = BinaryPrimitives.ReadInt64LittleEndian(digest.AsSpan(8));
    }

    public long Lo { get; }
    public long Hi { get; }

    public static implicit operator HashValue128(byte[] digest) => new(digest);

    /// <summary>Whether this can be a real hash. One with an empty half counts as invalid.</summary>
    public bool IsValid() => Lo != 0 && Hi != 0;

    public override string ToString() => $"{Lo:X16}-{Hi:X16}";
}
