/*
 * Stores raw pixels, four bytes each, and reads them back. The file begins with 32-bit integers,
 * namely the width, the height and the packed length of each band, and the zlib streams follow in
 * the same order. Write takes differences and then compresses, while Unpack decompresses and then
 * adds, so the two must change together. Both cut bands by BandRows, which the file does not
 * record.
 */
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The file of a stored texture. It is cut into bands of rows, each compressed by itself, so that all cores read it at once;
/// every row but the first of a band is stored as its difference from the row above.
/// </summary>
internal static class PageFile
{
    const int BandRows = 128;

    public static void Unpack(byte[] bytes, Memory<byte> pixels)
    {
        var head = MemoryMarshal.Cast<byte, int>(bytes);
        int width = head[0], height = head[1], bands = Bands(height), row = width * 4;
        if (row * height != pixels.Length) throw new InvalidDataException($"The page has {width} x {height} pixels");
        var starts = new int[bands + 1];
        // The streams begin after the two sizes and one length per band: 300 rows make 3 bands, so
        // the first starts at byte 20.
        starts[0] = (2 + bands) * 4;
        for (var i = 0; i < bands; i++)
            starts[i + 1] = starts[i] + head[2 + i];

        Parallel.For(0, bands, band =>
        {
            var length = Math.Min(BandRows, height - band * BandRows) * row;
            var target = pixels.Span.Slice(band * BandRows * row, length);
            using var packed = new ZLibStream(new MemoryStream(bytes, starts[band], starts[band + 1] - starts[band]), CompressionMode.Decompress);
            packed.ReadExactly(target);
            // Goes downwards, since each row needs the finished row above it.
            for (var at = row; at < length; at += row)
                Add(target.Slice(at, row), target.Slice(at - row, row));
        });
    }

    public static void Write(string file, int width, int height, byte[] pixels)
    {
        int bands = Bands(height), row = width * 4;
        var packed = new byte[bands][];
        Parallel.For(0, bands, band =>
        {
            var source = pixels.AsSpan(band * BandRows * row, Math.Min(BandRows, height - band * BandRows) * row);
            // Works on a copy, so that the row above is still the plain one when it is subtracted.
            var rows = source.ToArray();
            for (var at = row; at < rows.Length; at += row)
                Subtract(rows.AsSpan(at, row), source.Slice(at - row, row));
            var memory = new MemoryStream();
            using (var stream = new ZLibStream(memory, CompressionLevel.Optimal))
                stream.Write(rows);
            // Taken only after the stream is disposed, which writes out its last bytes.
            packed[band] = memory.ToArray();
        });

        using var writer = new BinaryWriter(File.Create(file));
        writer.Write(width);
        writer.Write(height);
        foreach (var band in packed)
            writer.Write(band.Length);
        foreach (var band in packed)
            writer.Write(band);
    }

    static int Bands(int height) => (height + BandRows - 1) / BandRows;

    static void Add(Span<byte> row, ReadOnlySpan<byte> above)
    {
        // The cast drops a remainder shorter than a vector, which the second loop adds. Sums wrap
        // at 256 and so undo Subtract: 3 - 250 is stored as 9, and 250 + 9 gives 3.
        var wide = MemoryMarshal.Cast<byte, Vector<byte>>(row);
        var wideAbove = MemoryMarshal.Cast<byte, Vector<byte>>(above);
        for (var i = 0; i < wide.Length; i++)
            wide[i] += wideAbove[i];
        for (var i = wide.Length * Vector<byte>.Count; i < row.Length; i++)
            row[i] += above[i];
    }

    static void Subtract(Span<byte> row, ReadOnlySpan<byte> above)
    {
        for (var i = 0; i < row.Length; i++)
            row[i] -= above[i];
    }
}
