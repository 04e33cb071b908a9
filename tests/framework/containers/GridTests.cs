namespace Quorin.Tests;

public class GridTests
{
    [Fact]
    public void A_grid_is_stored_row_by_row_and_mirrors_both_ways()
    {
        var grid = new List2D<string>();
        grid.SetSize(3, 2, (x, y) => $"{x}{y}");
        Assert.Equal("21", grid.RawList[5]);
        Assert.False(grid.IsInside(new(3, 0)));

        grid.FlipX();
        Assert.Equal("20 10 00 21 11 01", string.Join(' ', grid.RawList));
        grid.FlipY();
        Assert.Equal("21 11 01 20 10 00", string.Join(' ', grid.RawList));

        grid.SetSize(3, 2);
        Assert.Equal("10", new List2D<string>(grid)[1, 1]);
        grid.Width = 2;
        Assert.Null(grid[0, 0]);
    }

    // The cases have rows that begin anywhere in a word, grids wider than a word, and stamps that reach over every edge.
    [Theory]
    [InlineData(40, 5, 7, 3, 30, 1)]
    [InlineData(40, 5, 7, 3, -2, -1)]
    [InlineData(75, 4, 70, 9, 3, -2)]
    [InlineData(10, 3, 4, 2, 20, 0)]
    public void Bits_are_stamped_as_if_cell_by_cell(int width, int height, int stampWidth, int stampHeight, int offsetX, int offsetY)
    {
        var random = new Random(3);
        var (stamped, stamp) = (Noise(width, height, random), Noise(stampWidth, stampHeight, random));
        var expected = new BitField2D(stamped);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                if (RectI.FromPosSize(offsetX, offsetY, stampWidth, stampHeight).IsContained(x, y))
                    expected[x, y] ^= stamp[x - offsetX, y - offsetY];
            }
        }

        stamped.ResultOfXor(offsetX, offsetY, stamp);

        Assert.Equal(expected.RawArray, stamped.RawArray);
    }

    [Fact]
    public void A_row_is_scanned_for_its_first_set_bit()
    {
        var bits = new BitField2D(40, 1);
        Assert.Equal(40, bits.ScanHorizon2(30, 40, 0));
        bits.Set(35, 0);
        Assert.Equal(0x04000000u, bits.GetBits(30, 40, 0));
        Assert.Equal(35, bits.ScanHorizon2(30, 40, 0));
    }

    static BitField2D Noise(int width, int height, Random random)
    {
        var bits = new BitField2D(width, height);
        for (var i = 0; i < width * height; i++)
            bits[i % width, i / width] = random.Next(2) == 0;
        return bits;
    }
}
