namespace Quorin;

/// <summary>A grid of bits, stored row by row. Up to 32 cells of a row can be read or written at once.</summary>
public class BitField2D
{
    readonly BitField cells;

    public BitField2D(int x, int y)
    {
        (Width, Height) = (x, y);
        cells = new(x * y);
    }

    public BitField2D(BitField2D rhs)
    {
        (Width, Height) = (rhs.Width, rhs.Height);
        cells = new(rhs.cells);
    }

    public int Width { get; }

    public int Height { get; }

    public PointI AreaSize => new(Width, Height);

    public int BitSize => cells.BitSize;

    public int PackCount => cells.PackCount;

    public int ByteCount => cells.ByteCount;

    public uint[] RawArray => cells.Array;

    public bool this[int x, int y] { get => cells[x + y * Width]; set => cells[x + y * Width] = value; }

    public bool Get(int x, int y) => cells.Get(x + y * Width);

    public void Set(int x, int y) => cells.Set(x + y * Width);

    public void Reset(int x, int y) => cells.Reset(x + y * Width);

    public bool Toggle(int x, int y) => cells.Toggle(x + y * Width);

    public void SetAll() => cells.SetAll();

    public void ResetAll() => cells.ResetAll();

    public bool CopyFrom(BitField2D rhs) => AreaSize == rhs.AreaSize && cells.CopyFrom(rhs.cells);

    public void ResultOfNot(BitField2D rhs) => cells.ResultOfNot(rhs.cells);

    public void ResultOfAnd(BitField2D lhs, BitField2D rhs) => cells.ResultOfAnd(lhs.cells, rhs.cells);

    public void ResultOfOr(BitField2D lhs, BitField2D rhs) => cells.ResultOfOr(lhs.cells, rhs.cells);

    public void ResultOfXor(BitField2D lhs, BitField2D rhs) => cells.ResultOfXor(lhs.cells, rhs.cells);

    /// <summary>Combines this grid with another one whose first cell lies at the offset; cells outside this grid are ignored.</summary>
    public void ResultOfAnd(int offsetX, int offsetY, BitField2D rhs) => Stamp(offsetX, offsetY, rhs, (own, other) => own & other);

    public void ResultOfOr(int offsetX, int offsetY, BitField2D rhs) => Stamp(offsetX, offsetY, rhs, (own, other) => own | other);

    public void ResultOfXor(int offsetX, int offsetY, BitField2D rhs) => Stamp(offsetX, offsetY, rhs, (own, other) => own ^ other);

    /// <summary>Same as <see cref="ResultOfOr(int, int, BitField2D)"/>.</summary>
    public void ResultOfOr2(int offsetX, int offsetY, BitField2D rhs) => ResultOfOr(offsetX, offsetY, rhs);

    /// <summary>Reads up to 32 cells of a row, <paramref name="endX"/> excluded; the first cell becomes the highest bit.</summary>
    public uint GetBits(int startX, int endX, int y)
    {
        var (word, shift, mask) = Locate(startX, endX, y);
        var bits = RawArray[word] << shift;
        if (shift + endX - startX > BitField.PACK_SIZE)
            bits |= RawArray[word + 1] >> (BitField.PACK_SIZE - shift);
        return bits & mask;
    }

    /// <summary>Writes up to 32 cells of a row, with the bits in the order that <see cref="GetBits"/> returns.</summary>
    public void SetBits(int startX, int endX, int y, uint bits)
    {
        var (word, shift, mask) = Locate(startX, endX, y);
        RawArray[word] = RawArray[word] & ~(mask >> shift) | (bits & mask) >> shift;
        if (shift + endX - startX <= BitField.PACK_SIZE)
            return;
        shift = BitField.PACK_SIZE - shift;
        RawArray[word + 1] = RawArray[word + 1] & ~(mask << shift) | (bits & mask) << shift;
    }

    /// <summary>The x of the first set cell among up to 32 cells of a row; <paramref name="endX"/> when none is set.</summary>
    public int ScanHorizon2(int startX, int endX, int y) =>
        Math.Min(startX + ((int)GetBits(startX, endX, y)).CountLeadingZeroes(), endX);

    void Stamp(int offsetX, int offsetY, BitField2D rhs, Func<uint, uint, uint> combine)
    {
        var area = RectI.FromSize(AreaSize).IntersectRect(RectI.FromPosSize(new(offsetX, offsetY), rhs.AreaSize));
        for (var y = area.top; y < area.bottom; y++)
        {
            for (var x = area.left; x < area.right; x += BitField.PACK_SIZE)
            {
                var end = Math.Min(x + BitField.PACK_SIZE, area.right);
                var other = rhs.GetBits(x - offsetX, end - offsetX, y - offsetY);
                SetBits(x, end, y, combine(GetBits(x, end, y), other));
            }
        }
    }

    (int Word, int Shift, uint Mask) Locate(int startX, int endX, int y)
    {
        var index = startX + y * Width;
        return (index >> BitField.PACK_SHIFT, index & BitField.PACK_MODMASK, ~(uint)(0xFFFFFFFFul >> (endX - startX)));
    }
}
