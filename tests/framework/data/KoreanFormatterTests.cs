/*
 * Checks that the formatter appends the particle that fits the final sound of the value, whichever
 * form the specifier names.
 */
namespace Quorin.Tests;

public class KoreanFormatterTests
{
    /// <summary>
    /// The number format stands before the hyphen: 1,000 is read 천, which ends in a consonant and
    /// takes 이. Closing punctuation is skipped.
    /// </summary>
    [Theory]
    [InlineData("책", "는", "책은")]
    [InlineData("사과", "은", "사과는")]
    [InlineData("물!", "를", "물!을")]
    [InlineData("부산", "(이)라", "부산이라")]
    [InlineData("학교", "(이)라", "학교라")]
    [InlineData("서울", "과/와", "서울과")]
    [InlineData("학교", "과/와", "학교와")]
    [InlineData(2, "은", "2는")]
    [InlineData(1000, "N0-가", "1,000이")]
    [InlineData("Apple", "은", "Apple는")]
    [InlineData("Book?", "은", "Book?은")]
    [InlineData("!!!", "(이)가", "!!!(이)가")]
    [InlineData(null, "(이)가", "(이)가")]
    [InlineData(3, "C-이", "¤3.00가")]
    [InlineData(double.NaN, "P-가", "NaN이")]
    [InlineData(1.5, "N2", "1.50")]
    public void The_postposition_fits_how_the_value_is_read(object? value, string specifier, string expected) =>
        Assert.Equal(expected, string.Format(KoreanFormatter.InvariantInfo, "{0:" + specifier + "}", value));
}
