namespace Quorin;

/// <summary>Packs several small numbers into one integer; <c>index</c> is a number's lowest bit, <c>count</c> its size in bits.</summary>
public struct PackedInt(int field)
{
    public int Field = field;

    public int this[int index, int count]
    {
        readonly get => Get(index, count);
        set => Set(index, count, value);
    }

    public bool this[int index]
    {
        readonly get => GetBit(index);
        set => SetBit(index, value);
    }

    public readonly int Get(int index, int count) => (Field >> index) & Mask(count);

    public void Set(int index, int count, int value) =>
        Field = (Field & ~(Mask(count) << index)) | ((value & Mask(count)) << index);

    public readonly bool GetBit(int index) => Field.IsBitSet(index);

    public void SetBit(int index, bool value) => Field = value ? Field.BitSet(index) : Field.BitReset(index);

    static int Mask(int count) => (int)((1L << count) - 1);
}
