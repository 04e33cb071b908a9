/*
 * Tests the extension methods that read and write JSON token by token on Newtonsoft's reader and
 * writer. The reader always stands on the token that is to be taken next, and each call moves it
 * past what it took. Methods with Try in their name return false and give a default when a value
 * doesn't fit, while the plain ones mostly throw a JsonException that tells the place. The helpers
 * Read, Inside and Write put a reader or writer into the state these methods expect.
 */
using Newtonsoft.Json;

namespace Varnok.Tests;

public sealed class JsonTests
{
    enum Weather { Sun, Rain }

    static JsonTextReader Read(string text)
    {
        var reader = new JsonTextReader(new StringReader(text));
        // Moves onto the first token, which the extension methods take as the current one. For an
        // empty text the token stays None.
        reader.Read();
        return reader;
    }

    /// <summary>Returns a reader that has passed the opening brace.</summary>
    static JsonTextReader Inside(string members)
    {
        var reader = Read("{" + members + "}");
        reader.StartObject();
        return reader;
    }

    static string Write(Action<JsonWriter> members)
    {
        var text = new StringWriter();
        using var writer = new JsonTextWriter(text);
        writer.StartObject();
        // The braces are written here, so the action adds only members and must close whatever it
        // opens itself.
        members(writer);
        writer.EndObject();
        return text.ToString();
    }

    [Fact]
    public void Every_type_reads_back_what_it_wrote()
    {
        Check(3f, "3.0");
        Check(0.1f, "0.1");
        Check(float.MaxValue);
        // JSON has no numbers for NaN and the infinities. They are written as strings, and reading
        // a float or double must accept these.
        Check(float.NaN, "\"NaN\"");
        Check(double.NegativeInfinity, "\"-Infinity\"");
        Check(1e-300);
        Check(2m, "2.0");
        Check((byte)200);
        Check((sbyte)-5);
        Check((short)-300);
        Check(ushort.MaxValue);
        Check(int.MinValue);
        Check(uint.MaxValue);
        Check(long.MinValue);
        // This is too big for a long, so Newtonsoft's reader holds it as a BigInteger, and the
        // reading must handle that too.
        Check(ulong.MaxValue);
        Check(true, "true");
        Check('"', "\"\\\"\"");
        // By default Newtonsoft's reader turns a text of this form into a date. Asked for a
        // string, it must still give the same characters.
        Check("2026-01-02T03:04:05Z", "\"2026-01-02T03:04:05Z\"");
        Check("줄\n바꿈");
        Check<string?>(null, "null");
        Check<int?>(null, "null");
        Check<int?>(0, "0");
        // 1200000 ticks are 0.12 seconds, and the zeros after them aren't written.
        Check(new DateTime(2026, 1, 2, 3, 4, 5, DateTimeKind.Utc).AddTicks(1200000), "\"2026-01-02T03:04:05.12Z\"");
        Check(new DateTime(2026, 1, 2, 3, 4, 5), "\"2026-01-02T03:04:05\"");
        // A local time is written with the offset of the machine, so no text can be given here.
        Check(new DateTime(2026, 7, 2, 3, 4, 5, DateTimeKind.Local));
        Check(new DateTimeOffset(2026, 1, 2, 3, 4, 5, TimeSpan.FromHours(9)), "\"2026-01-02T03:04:05+09:00\"");
        Check(new TimeSpan(1, 2, 3, 4, 500), "\"1.02:03:04.5000000\"");
        Check(new Guid("00010203-0405-0607-0809-0a0b0c0d0e0f"), "\"00010203-0405-0607-0809-0a0b0c0d0e0f\"");
        Check<byte[]>([1, 2, 3], "\"AQID\"");
        Check(new Uri("https://example.com/a%20b"));
        Check(new PointI(1, -2), """{"x":1,"y":-2}""");
        Check(new PointF(3, 0.5f), """{"x":3.0,"y":0.5}""");
        Check(new RectI(1, 2, 4, 6), """{"left":1,"top":2,"right":4,"bottom":6}""");
        Check(new RectF(1, 2, 4, 6));
        Check(new Vector2(1, 2));
        Check(new Vector3(1, 2, 3));
        Check(new Vector4(1, 2, 3, 4));
        Check(new Quaternion(1, 2, 3, 4), """{"x":1.0,"y":2.0,"z":3.0,"w":4.0}""");

        static void Check<T>(T value, string? written = null)
        {
            var text = Write(w => w.PropertyName("v").Value(value));
            if (written != null) Assert.Equal($$"""{"v":{{written}}}""", text);
            var reader = Read(text);
            reader.StartObject();
            reader.Property("v", out T? back);
            reader.EndObject();
            Assert.Equal(value, back);
            // Two DateTime values are equal even if their kinds differ, so the kind needs a check
            // of its own.
            if (value is DateTime time) Assert.Equal(time.Kind, ((DateTime)(object)back!).Kind);
        }
    }

    [Theory]
    [InlineData("2.5")]
    [InlineData("\"3\"")]
    [InlineData("null")]
    [InlineData("{\"a\":[1,{}]}")]
    public void A_member_of_another_type_gives_the_default_and_the_next_is_read(string value)
    {
        var reader = Inside($"\"n\":{value},\"m\":4");
        // The value that doesn't fit is passed over whole, also when it is nested, or m couldn't
        // be found afterwards. A name that isn't next, such as "other", moves nothing.
        Assert.False(reader.TryProperty("n", out int n, 7));
        Assert.False(reader.TryProperty("other", out int other, 8));
        Assert.True(reader.TryProperty("m", out int m));
        Assert.Equal((7, 8, 4), (n, other, m));
    }

    [Fact]
    public void Numbers_are_cut_to_the_type_that_asks_and_never_change_their_kind()
    {
        var reader = Read("[300, 40000, -1, 1]");
        reader.StartArray();
        reader.Value(out byte b);
        reader.Value(out short s);
        reader.Value(out uint u);
        // Only the low bits are kept: 300 - 256 = 44, 40000 - 65536 = -25536, and -1 becomes the
        // largest uint. The last element is a whole number, and a float doesn't accept it.
        Assert.Equal((44, -25536, uint.MaxValue), (b, s, u));
        Assert.False(reader.TryValue(out float _));
    }

    /// <summary>
    /// A point needs exactly x and y, in this order, both as whole numbers. Anything else gives the
    /// default, and the reader goes on behind the object.
    /// </summary>
    [Theory]
    [InlineData("""{"y":1,"x":2}""")]
    [InlineData("""{"x":1,"y":2,"z":3}""")]
    [InlineData("""{"x":1,"y":2.5}""")]
    [InlineData("null")]
    public void A_point_with_other_members_is_skipped_whole(string point)
    {
        var reader = Inside($"\"p\":{point},\"m\":4");
        Assert.False(reader.TryProperty("p", out var p, new PointI(9, 9)));
        reader.Property("m", out int m);
        Assert.Equal((new PointI(9, 9), 4), (p, m));
    }

    [Fact]
    public void Enumerations_stand_by_name_or_by_number()
    {
        var text = Write(w =>
        {
            w.PropertyEnum("a", Weather.Rain);
            w.PropertyEnumInt("b", Weather.Rain);
        });
        Assert.Equal("""{"a":"Rain","b":1}""", text);
        var reader = Inside("""
            "a":"Rain", "b":"Snow", "c":3, "d":1
            """);
        reader.PropertyEnum("a", out Weather a);
        // An unknown name doesn't throw here but gives the value 0, which is Sun. In the next line
        // a number stands where a name is asked for, so the given default is used.
        reader.PropertyEnum("b", out Weather b);
        Assert.False(reader.TryPropertyEnum("c", out var c, Weather.Rain));
        reader.PropertyEnumInt("d", out Weather d);
        Assert.Equal((Weather.Rain, Weather.Sun, Weather.Rain, Weather.Rain), (a, b, c, d));
    }

    [Fact]
    public void Lists_keep_what_came_before_a_strange_element()
    {
        var reader = Inside("""
            "a":[1,"x",3], "b":null, "c":[{"Key":"k","Value":2}], "d":[{"Value":1,"Key":"k"}], "e":[5]
            """);
        // The lists start with a 9 to show that reading empties them first, even when the value
        // turns out to be null.
        List<long> a = [9], b = [9], e = [];
        Dictionary<string, int> c = [], d = [];
        // Reading stops at "x", so 3 isn't added either, but the rest of the array is still passed
        // over and b can follow.
        Assert.False(reader.TryProperty("a", a));
        Assert.False(reader.TryProperty("b", b));
        Assert.True(reader.TryProperty("c", c));
        // An entry must have Key before Value. In the other order it is refused and the dictionary
        // stays empty.
        Assert.False(reader.TryProperty("d", d));
        Assert.True(reader.TryProperty("e", e));
        Assert.Equal([1], a);
        Assert.Empty(b);
        Assert.Equal(2, c["k"]);
        Assert.Empty(d);
        Assert.Equal("""{"e":[5],"c":[{"Key":"k","Value":2}]}""", Write(w =>
        {
            w.Property("e", e);
            w.Property("c", c);
        }));
    }

    [Fact]
    public void A_new_list_is_there_whether_or_not_the_document_has_one()
    {
        var reader = Inside("""
            "a":["x","x"], "b":["x","x"]
            """);
        // The missing property still gives an empty list and not null, so callers can use it
        // without a check.
        Assert.False(reader.TryProperty("none", out List<int> none));
        reader.Property("a", out List<string> list);
        reader.Property("b", out HashSet<string> set);
        Assert.Equal((0, 2, 1), (none.Count, list.Count, set.Count));
    }

    [Fact]
    public void Times_stand_as_numbers_under_their_old_name_or_their_new_one()
    {
        var time = new DateTime(2026, 1, 2, 3, 4, 5, DateTimeKind.Utc);
        var reader = Inside($$"""
            "old":{{time.ToBinary()}}, "new":600000000, "late":"x"
            """);
        // The same call takes whichever of the two names comes next. ToBinary keeps the kind
        // within the number, so the time comes back as UTC. 600000000 ticks are 60 seconds.
        reader.PropertyFromLong("old", "new", out DateTime when);
        reader.PropertyFromLong("old", "new", out TimeSpan span);
        Assert.False(reader.TryPropertyFromLong("late", out TimeSpan late, TimeSpan.MaxValue));
        Assert.Equal((time, DateTimeKind.Utc, TimeSpan.FromMinutes(1), TimeSpan.MaxValue), (when, when.Kind, span, late));
    }

    [Fact]
    public void A_point_that_is_demanded_and_does_not_fit_is_named_as_an_object() =>
        Assert.EndsWith("Object(Quorin.PointI) failed to read.", Assert.Throws<JsonException>(() => Read("""{"x":1}""").Object(out PointI _)).Message);

    [Fact]
    public void Members_can_be_passed_over()
    {
        var reader = Inside("""
            "old":{"c":[1,2],"d":{}}, "new":1, "a":[[1],{"z":0}], "in":{"x":{"y":1},"w":2}, "z":3
            """);
        // This name isn't the next one, so nothing is dropped and "old" is still there for the
        // line below.
        reader.DropProperty("other");
        reader.DropProperty("old");
        reader.PropertyName("old", "new");
        reader.DropValue();
        // The value is an array, so it is passed over as a whole, together with the z inside it.
        Assert.False(reader.TryStartObjectProperty("a"));
        Assert.True(reader.TryStartObjectProperty("in"));
        // Goes on to the end of "in" itself, past the end of the nested x and the unread w. The
        // scan then finds the z of the outer object.
        reader.UpToEndObject();
        Assert.True(reader.ScanPropertyName("z"));
        reader.Value(out int z);
        Assert.Equal(3, z);
        reader.End();

        reader = Inside("""
            "x":{"z":1}, "y":2
            """);
        // The search stays on the level of the current object, so the z inside x doesn't count. It
        // ends on the closing brace, which EndObject can then take.
        Assert.False(reader.AdvanceToPropertyName("z"));
        reader.EndObject();
    }

    /// <summary>
    /// The place is the line and column just behind the token that was read last. In the fourth
    /// text the string ends at column 8, and in the last one the name b with its colon ends at 11.
    /// </summary>
    [Theory]
    [InlineData("[1]", "Line 1:1, Path: , Expected: StartObject, but StartArray, ")]
    [InlineData("", "Line 0:0, Path: , Expected: StartObject, but None, ")]
    [InlineData("{\n\"b\":1}", "Line 2:4, Path: b, No such property: a")]
    [InlineData("{\"a\":\"x\"}", "Line 1:8, Path: a, No such value. Expected int but String")]
    [InlineData("{\"a\":1,\"b\":2}", "Line 1:11, Path: b, Expected: EndObject, but PropertyName, ")]
    public void Errors_tell_the_place(string text, string message)
    {
        var error = Assert.Throws<JsonException>(() =>
        {
            var reader = Read(text);
            reader.StartObject();
            reader.Property("a", out int _);
            reader.EndObject();
        });
        Assert.Equal(message, error.Message);
    }

    [Fact]
    public void A_search_ends_at_the_end_of_the_text()
    {
        var reader = Read("[1,2]");
        reader.StartArray();
        // There is no closing brace to stop at, so the search runs out of text and throws instead
        // of returning false. The message names the place where the search began, behind the first
        // number, and not the end of the text.
        Assert.Equal("Line 1:2, Scaning PropertyName failed.", Assert.Throws<JsonException>(() => reader.AdvanceToPropertyName("z")).Message);
    }
}
