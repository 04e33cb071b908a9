/*
 * Tests the converters that QuorinJsonSerializer sets up for small values, grids and two-way
 * dictionaries. Write and Read go through the whole serializer, while Check also reads the same
 * text with the reader's own Object method, so both ways must agree on one format.
 */
using Newtonsoft.Json;

namespace Varnok.Tests;

public sealed class JsonConverterTests
{
    static string Write(object value) => JsonConvert.SerializeObject(value, QuorinJsonSerializer.CreateSettings());

    static T? Read<T>(string text) => QuorinJsonSerializer.Create().Deserialize<T>(new JsonTextReader(new StringReader(text)));

    [Fact]
    public void Small_values_read_back_through_the_serializer_and_token_by_token()
    {
        Check(new Vector2(1, -0.5f));
        Check(new Vector3(1, 2, 3));
        Check(new Vector4(1, 2, 3, 4));
        Check(new Quaternion(1, 2, 3, 4));
        Check(new PointI(1, 2));
        Check(new PointF(0.1f, 2));
        Check(new RectI(1, 2, 11, 9));
        Check(new RectF(1, 2, 3, 4.5f));

        static void Check<T>(T value) where T : struct
        {
            // Two values in a row show that a converter stops at the end of its own object. If it
            // read too little or too much, the second value would fail.
            Assert.Equal([value, value], Read<T[]>(Write(new[] { value, value }))!);
            var reader = new JsonTextReader(new StringReader(Write(value)));
            // Object expects the reader to stand on the opening brace already, and a new reader
            // stands before it.
            reader.Read();
            reader.Object(out T read);
            Assert.Equal(value, read);
        }
    }

    [Fact]
    public void Members_are_taken_by_their_place() => Assert.Equal(new PointI(1, 2), Read<PointI>("""{"y":4294967297,"x":2}"""));

    [Fact]
    public void Grids_and_two_way_dictionaries_keep_their_shape()
    {
        const string GRID = """[{"width":1,"height":2,"rawList":[{"x":1,"y":2},{"x":3,"y":4}]},null]""";
        var grids = Read<List2D<PointI>[]>(GRID)!;
        // The indexer takes x before y. With a width of 1, the place 0, 1 is the second element of
        // the raw list.
        Assert.Equal(new PointI(3, 4), grids[0][0, 1]);
        Assert.Equal(GRID, Write(grids));

        const string PAIRS = """{"FirstToSecond":{"1":"one"},"SecondToFirst":{"one":1}}""";
        var pairs = Read<BiDictionary<int, string>>(PAIRS)!;
        Assert.Equal(1, pairs.ToFirst("one"));
        Assert.Equal(PAIRS, Write(pairs));
    }

    /// <summary>
    /// The size must fit the list. 65536 * 65536 would overflow an int to 0, and -1 * 0 is 0 as
    /// well, so comparing only the product with the empty list would let both pass. The last two
    /// fail by their elements: whole numbers where floats belong, and a third member in a Vector2.
    /// </summary>
    [Theory]
    [InlineData("""{"width":2,"height":1,"rawList":[]}""")]
    [InlineData("""{"width":65536,"height":65536,"rawList":[]}""")]
    [InlineData("""{"width":-1,"height":0,"rawList":[]}""")]
    [InlineData("""{"width":0,"height":0,"rawList":null}""")]
    [InlineData("""{"width":1,"height":1,"rawList":[{"x":1,"y":2}]}""")]
    [InlineData("""{"width":1,"height":1,"rawList":[{"x":1.0,"y":2.0,"z":3.0}]}""")]
    public void A_document_of_another_shape_is_refused(string text) =>
        Assert.Throws<JsonSerializationException>(() => Read<List2D<Vector2>>(text));
}
