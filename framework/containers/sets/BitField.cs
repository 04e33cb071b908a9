namespace Quorin;

/// <summary>An array of bits, packed into 32-bit words. Bit 0 is the highest bit of the first word.</summary>
public class BitField
{
    public const int PACK_SIZE = 32;
    public const int PACK_SHIFT = 5;
    public const int PACK_MODMASK = 31;
    public const uint FULL_BITS = uint.MaxValue;

    uint[] bitPacks = [];

    public BitField() { }

    public BitField(int size) => Resize(size);

    public BitField(BitField rhs)
    {
        BitSize = rhs.BitSize;
        bitPacks = [.. rhs.bitPacks];
    }

    public int BitSize { get; private set; }

    public int PackCount => bitPacks.Length;

    public int ByteCount => 4 * PackCount;

    /// <summary>The words that hold the bits, not a copy; the last one may have unused bits.</summary>
    public uint[] Array => bitPacks;

    public bool this[int i]
    {
        get => Get(i);
        set
        {
            if (value)
                Set(i);
            else
                Reset(i);
        }
    }

    public static uint MakeMask(int i) => 0x80000000u >> (i & PACK_MODMASK);

    /// <summary>Changes the number of bits and clears all of them.</summary>
    public void Resize(int size)
    {
        BitSize = size;
        bitPacks = new uint[(size + PACK_MODMASK) / PACK_SIZE];
    }

    public bool Get(int i) => (bitPacks[i >> PACK_SHIFT] & MakeMask(i)) != 0;

    public void Set(int i) => bitPacks[i >> PACK_SHIFT] |= MakeMask(i);

    public void Reset(int i) => bitPacks[i >> PACK_SHIFT] &= ~MakeMask(i);

    /// <summary>Flips one bit and returns its new value.</summary>
    public bool Toggle(int i)
    {
        bitPacks[i >> PACK_SHIFT] ^= MakeMask(i);
        return Get(i);
    }

    public void SetAll() => System.Array.Fill(bitPacks, FULL_BITS);

    public void ResetAll() => System.Array.Clear(bitPacks);

    /// <summary>Copies all bits of another field; false, and nothing changes, when the sizes differ.</summary>
    public bool CopyFrom(BitField rhs)
    {
        if (BitSize != rhs.BitSize)
            return false;
        rhs.bitPacks.CopyTo(bitPacks, 0);
        return true;
    }

    public void ResultOfNot(BitField rhs)
    {
        for (var i = 0; i < bitPacks.Length; i++)
            bitPacks[i] = ~rhs.bitPacks[i];
    }

    public void ResultOfAnd(BitField lhs, BitField rhs)
    {
        for (var i = 0; i < bitPacks.Length; i++)
            bitPacks[i] = lhs.bitPacks[i] & rhs.bitPacks[i];
    }

    public void ResultOfOr(BitField lhs, BitField rhs)
    {
        for (var i = 0; i < bitPacks.Length; i++)
            bitPacks[i] = lhs.bitPacks[i] | rhs.bitPacks[i];
    }

    public void ResultOfXor(BitField lhs, BitField rhs)
    {
        for (var i = 0; i < bitPacks.Length; i++)
            bitPacks[i] = lhs.bitPacks[i] ^ rhs.bitPacks[i];
    }
}
