/*
 * Pins down how a Variant converts between bool, int, float, string and enum. Reading gives a
 * result for each kind, writing converts to the type that is held already, and Set refuses a
 * member that the value doesn't fit. The values travel as boxed objects, so the literal in each
 * case decides the held type.
 */
namespace Quorin.Tests;

public class VariantTests
{
    public enum Weather { Sun, Rain }

    sealed class Target
    {
        public bool Flag;
        public int Whole;
        public float Real { get; set; }
        public string? Text;
        public Weather Sky;
        public double Other;
    }

    /// <summary>
    /// Floats are cut towards zero, so -2.9 reads as -2. Not all kinds agree on one value: Rain is
    /// 1 as an int but 0 as a float and false as a bool.
    /// </summary>
    [Theory]
    [InlineData(true, true, 1, 1f, "True")]
    [InlineData(5, true, 5, 5f, "5")]
    [InlineData(-2.9f, true, -2, -2.9f, "-2.9")]
    [InlineData("12", false, 12, 12f, "12")]
    [InlineData("TRUE", true, 0, 0f, "TRUE")]
    [InlineData(Weather.Rain, false, 1, 0f, "Rain")]
    public void A_value_reads_as_every_kind(object held, bool flag, int whole, float real, string text)
    {
        var variant = Variant.Create(held);
        Assert.Equal((flag, whole, real, text), (variant.BoolValue, variant.IntValue, variant.FloatValue, variant.StringValue));
    }

    /// <summary>
    /// The held type survives the write: 2.9 written to an int leaves 2. A held enum takes 1, but a
    /// name in the wrong case or a float leaves null, not the old Sun.
    /// </summary>
    [Theory]
    [InlineData(0, "BoolValue", true, "1")]
    [InlineData(0, "FloatValue", 2.9f, "2")]
    [InlineData(true, "StringValue", "yes", "False")]
    [InlineData("", "EnumValue", Weather.Rain, "Rain")]
    [InlineData(Weather.Sun, "IntValue", 1, "Rain")]
    [InlineData(Weather.Sun, "StringValue", "rain", null)]
    [InlineData(Weather.Sun, "FloatValue", 1f, null)]
    public void Writing_converts_to_the_held_type(object held, string property, object written, string? expected)
    {
        var variant = Variant.Create(held);
        typeof(Variant).GetProperty(property)!.SetValue(variant, written);
        Assert.Equal(expected, variant.StringValue);
    }

    /// <summary>
    /// An expected null stands for a refusal. An undefined number such as 7 still fits an enum, but
    /// a value of another enum doesn't.
    /// </summary>
    [Theory]
    [InlineData("false", "Flag", false)]
    [InlineData("yes", "Flag", null)]
    [InlineData(1, "Flag", null)]
    [InlineData("12", "Whole", 12)]
    [InlineData("1.5", "Whole", null)]
    [InlineData(true, "Whole", null)]
    [InlineData(12, "Real", 12f)]
    [InlineData(Weather.Rain, "Text", "Rain")]
    [InlineData(7, "Sky", (Weather)7)]
    [InlineData("Rain", "Sky", Weather.Rain)]
    [InlineData(DayOfWeek.Monday, "Sky", null)]
    [InlineData(1f, "Other", null)]
    public void A_member_takes_only_what_fits_it(object held, string name, object? expected)
    {
        var target = new Target();
        var member = typeof(Target).GetMember(name)[0];
        Assert.Equal(expected != null, Variant.Create(held).Set(target, member));
        // After a refusal the member must equal that of an untouched Target.
        Assert.Equal(expected ?? member.GetValue(new Target()), member.GetValue(target));
    }
}
