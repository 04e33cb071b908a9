/*
 * Checks ConvertEx, KeyValueLine and EnumEx. Most checks run inside Everywhere, which repeats them
 * under invariant and German settings, so a conversion that follows the current culture fails in
 * the second pass. Tables of rows cover single values, while the line tests go from pairs to text
 * and back, and finally do the same with a whole object.
 */
using static Quorin.Tests.Cultures;

namespace Quorin.Tests;

/// <summary>Tests conversions between texts and values, also on a German device, where 1.5 is written 1,5.</summary>
public sealed class ConversionTests
{
    /// <summary>
    /// Below has all bits set, as -1 does in two's complement.
    /// </summary>
    [Flags]
    public enum Side { Below = -1, None = 0, Left = 1, Right = 2 }

    /// <summary>
    /// Text that can't be read gives a default and no exception. Numbers out of range are neither
    /// clamped nor wrapped: "256" as a byte gives 0. Enum names must match in case, yet a number
    /// without a name, such as 8, is accepted. The default of a Quaternion is the identity, and the
    /// Guid row gives null.
    /// </summary>
    public static TheoryData<Type, string?, object?> Texts => new()
    {
        { typeof(bool), " TRUE ", true },
        { typeof(bool), "1", false },
        { typeof(int), " -12 ", -12 },
        { typeof(int), "12a", 0 },
        { typeof(int), "3000000000", 0 },
        { typeof(byte), "256", (byte)0 },
        { typeof(ulong), "18446744073709551615", ulong.MaxValue },
        { typeof(float), "1.5", 1.5f },
        { typeof(double), "-2.5e3", -2500.0 },
        { typeof(float), null, 0f },
        { typeof(Side), "Left, Right", Side.Left | Side.Right },
        { typeof(Side), "8", (Side)8 },
        { typeof(Side), "left", Side.None },
        { typeof(DateTime), "2026-01-02 03:04", new DateTime(2026, 1, 2, 3, 4, 0) },
        { typeof(string), " as it is ", " as it is " },
        { typeof(Vector2), "1.5, -2", new Vector2(1.5f, -2) },
        { typeof(Vector3), "1, 2", Vector3.Zero },
        { typeof(Quaternion), "", Quaternion.Identity },
        { typeof(Guid), "a", null },
    };

    [Theory]
    [MemberData(nameof(Texts))]
    public void A_text_gives_its_value_or_the_types_zero(Type type, string? text, object? value) => Everywhere(() => Assert.Equal(value, ConvertEx.ToType(type, text!)));

    public static TheoryData<object, string> Values => new()
    {
        { 1.5f, "1.5" },
        { 0.1, "0.1" },
        { true, "True" },
        { Side.Left, "Left" },
        { new Vector2(0.1f, -2), "0.1, -2" },
        { new Quaternion(0, 0, 0.5f, 1), "0, 0, 0.5, 1" },
    };

    [Theory]
    [MemberData(nameof(Values))]
    public void A_value_reads_back_from_its_text(object value, string text) => Everywhere(() =>
    {
        Assert.Equal(text, ConvertEx.ToString(value));
        Assert.Equal(value, ConvertEx.ToType(value.GetType(), text));
    });

    /// <summary>
    /// A pair is split at its first equals sign, so "c=x=y" has the value "x=y". Spaces around keys
    /// and values are dropped, as are pairs lacking either, and a repeated key keeps its last
    /// value.
    /// </summary>
    public static TheoryData<string, string> Lines => new()
    {
        { "a=1, b = two ,c=x=y", "a=1,b=two,c=x=y" },
        { ",,a=1,,=2,b=,c", "a=1" },
        { "a=1,a=2", "a=2" },
        { "nothing", "" },
    };

    [Theory]
    [MemberData(nameof(Lines))]
    public void A_line_keeps_its_whole_pairs(string text, string pairs) => Everywhere(() =>
    {
        // The line starts with a pair so that the test also shows that Parse discards earlier
        // content, even when it finds no pair and returns false.
        var line = new KeyValueLine("old=1");
        Assert.Equal(text.Contains('='), line.Parse(text));
        Assert.Equal(pairs, line.ToString());
    });

    /// <summary>
    /// A comma separates pairs, so 1.5 written as "1,5" would be cut in two under German settings.
    /// </summary>
    [Fact]
    public void Numbers_do_not_split_a_line() => Everywhere(() =>
    {
        var line = new KeyValueLine();
        line.SetFloat("a", 1.5f);
        line.SetDouble("b", -0.25);
        line.SetString("c", "many");
        var back = new KeyValueLine(line.ToString());
        // "many" is not a number, so GetInt returns the given default, or 0 without one.
        Assert.Equal((1.5f, -0.25, 5, 0), (back.GetFloat("a"), back.GetDouble("b"), back.GetInt("c", 5), back.GetInt("c")));
    });

    /// <summary>
    /// Its fields appear in the line in the order of their declaration here.
    /// </summary>
    class Offer
    {
        public string Title = "";
        public float Discount;
        public long End;
        public Side Place;
        public bool IsOpen;
    }

    [Fact]
    public void An_object_survives_a_line() => Everywhere(() =>
    {
        var line = KeyValueLine.Serialize(new Offer { Title = "Summer", Discount = 0.25f, End = -5, Place = Side.Right, IsOpen = true });
        Assert.Equal("Title=Summer,Discount=0.25,End=-5,Place=Right,IsOpen=True", line.ToString());
        var offer = KeyValueLine.Deserialize<Offer>(new KeyValueLine(line.ToString()));
        Assert.Equal(("Summer", 0.25f, -5, Side.Right, true), (offer.Title, offer.Discount, offer.End, offer.Place, offer.IsOpen));
        // A comma inside a value would read back as the end of the pair, so Serialize refuses it.
        Assert.Throws<ArgumentException>(() => KeyValueLine.Serialize(new Offer { Title = "a,b" }));
    });

    /// <summary>
    /// None shares no bit with anything and gives false, whereas the HasFlag of .NET gives true for
    /// zero.
    /// </summary>
    [Fact]
    public void Flags_match_by_any_common_bit() =>
        Assert.Equal((true, false, false), (EnumEx.HasFlag(Side.Left | Side.Right, Side.Left), EnumEx.HasFlag(Side.Left, Side.Right), EnumEx.HasFlag(Side.Left, Side.None)));
}
