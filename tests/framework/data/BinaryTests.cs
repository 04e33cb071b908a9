/*
 * Sends strings, dates, a type and a matrix through the binary writer and reader over one memory
 * stream, so values must be read in the order they were written. Other tests feed the reader
 * lengths that don't fit the data and check the text forms of two identifier types.
 */
namespace Quorin.Tests;

public sealed class BinaryTests
{
    [Fact]
    public void What_is_written_reads_back()
    {
        var stream = new MemoryStream();
        var writer = new BinaryWriter(stream);
        var (utc, offset) = (new DateTime(2026, 1, 2, 3, 4, 5, DateTimeKind.Utc), new DateTimeOffset(2026, 1, 2, 3, 4, 5, TimeSpan.FromHours(2)));
        var matrix = Matrix4x4.CreateTranslation(1, 2, 3);
        writer.WriteLengthCheckedString("é");
        writer.Write(utc);
        writer.Write(offset);
        writer.Write(typeof(Logger));
        writer.Write(matrix);
        writer.WriteLengthCheckedString("");
        writer.WriteLengthCheckedString("end");

        // The prefix counts UTF-8 bytes, not characters: é is one character but two bytes.
        Assert.Equal([2, 0xC3, 0xA9], stream.ToArray()[..3]);
        stream.Position = 0;
        var reader = new BinaryReader(stream);
        Assert.Equal("é", reader.ReadLengthCheckedString());
        // Equality of DateTime ignores the kind, so it is compared separately.
        Assert.Equal((utc, DateTimeKind.Utc), reader.ReadDateTime() is var time ? (time, time.Kind) : default);
        Assert.Equal(offset, reader.ReadDateTimeOffset());
        Assert.Equal(typeof(Logger), reader.ReadType());
        Assert.Equal(matrix, reader.ReadMatrix4x4());
        Assert.Equal(("", "end"), (reader.ReadLengthCheckedString(), reader.ReadLengthCheckedString()));
    }

    /// <summary>
    /// The first row announces three bytes and holds two. The second, read in groups of seven bits,
    /// gives 0xFFFFFFFF, which is -1 as an int.
    /// </summary>
    [Theory]
    [InlineData(3, 0x61, 0x62)]
    [InlineData(0xFF, 0xFF, 0xFF, 0xFF, 0x0F, 0x61)]
    public void A_length_that_lies_ends_the_stream(params int[] bytes)
    {
        var reader = new BinaryReader(new MemoryStream([.. bytes.Select(value => (byte)value)]));
        Assert.Throws<EndOfStreamException>(() => reader.ReadLengthCheckedString());
        Assert.Equal(0, reader.GetLengthLeft());
    }

    [Fact]
    public void Identifiers_have_a_text()
    {
        Assert.Equal((new IdKey(-5), IdKey.Invalid), (IdKey.From("-5"), IdKey.From("12a")));
        // Each half of eight bytes is printed from its last byte to its first.
        Assert.Equal("0706050403020100-0F0E0D0C0B0A0908", new HashValue128([.. Enumerable.Range(0, 16).Select(i => (byte)i)]).ToString());
    }
}
