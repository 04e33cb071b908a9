/*
 * Checks three kinds of text handling: judging whether a stream is UTF-8, writing numbers in base
 * 36 and base 31, and comparing versions. The rows concentrate on borders, such as sequences that
 * are cut off or overlong, and version parts that are empty or not numeric.
 */
using Quorin.Unicode;

namespace Quorin.Tests;

public class CodeAndVersionTests
{
    [Theory]
    [InlineData("", true)]
    [InlineData("41C3A9", true)]
    [InlineData("41C3", false)]         // cut off
    [InlineData("C080", false)]         // longer than needed
    [InlineData("E09F80", false)]
    [InlineData("F08F8080", false)]
    [InlineData("EDA080", true)]        // a surrogate
    [InlineData("E28241", false)]
    [InlineData("F09F8D80F48FBFBF", true)]
    [InlineData("F4908080", false)]     // beyond the last plane
    [InlineData("80", false)]
    public void Utf8_is_judged_to_the_end_of_a_long_stream(string hex, bool expected)
    {
        // The 4095 zero bytes are valid themselves and put a longer sequence across offset 4096,
        // where a reader working in blocks of that size has to carry its state over.
        using var stream = new MemoryStream([.. new byte[4095], .. Convert.FromHexString(hex)]);
        // The whole stream is judged although its position is at the end; otherwise nothing would
        // be left to refuse.
        stream.Seek(0, SeekOrigin.End);
        Assert.Equal(expected, Utf8Checker.IsUtf8(stream));
    }

    /// <summary>
    /// 1295 is 35 * 36 + 35, hence ZZ. In base 31 it is 1 * 961 + 10 * 31 + 24, hence B, M and 3,
    /// as I, L, 0 and 1 are no digits there.
    /// </summary>
    [Theory]
    [InlineData(0, "0", "A")]
    [InlineData(31, "V", "BA")]
    [InlineData(1295, "ZZ", "BM3")]
    public void Codes_are_written_in_capitals_and_read_in_any_case(long value, string base36, string base31)
    {
        Assert.Equal((base36, base31), (BaseConverter.ToBase36(value), BaseConverter.ToBase31(value)));
        Assert.Equal((value, value), (BaseConverter.Base36ToLong(base36.ToLowerInvariant()), BaseConverter.Base31ToLong(base31)));
    }

    [Fact]
    public void Negative_numbers_and_foreign_symbols_are_refused()
    {
        Assert.Null(BaseConverter.ToBase36(-1));
        Assert.True(BaseConverter.IsBase31("ab2"));
        Assert.False(BaseConverter.IsBase31("ILO"));
        Assert.Equal("Input is not Base31 encoded: AB0", Assert.Throws<FormatException>(() => BaseConverter.Base31ToInt("ab0")).Message);
    }

    /// <summary>
    /// As numbers, a missing part ranks below a 0, "beta" counts as 0 and empty parts are dropped.
    /// As texts, "01" comes before "1".
    /// </summary>
    [Theory]
    [InlineData("1.2", "1.2.0", -1, -1)]
    [InlineData("1.10", "1.9", 1, -1)]
    [InlineData("1.beta", "1.0", 0, 1)]
    [InlineData("1.01", "1.1", 0, -1)]
    [InlineData("1..2.", "1.2", 0, 0)]
    [InlineData(null, "", -1, -1)]
    [InlineData(null, null, 0, 0)]
    public void Versions_compare_as_numbers_and_as_texts(string? left, string? right, int asNumbers, int asTexts)
    {
        var lhs = left == null ? null : new VersionString(left);
        var rhs = right == null ? null : new VersionString(right);
        Assert.Equal((asNumbers, -asNumbers), (VersionString.NumberCompare(lhs, rhs), VersionString.NumberCompare(rhs, lhs)));
        Assert.Equal(asTexts, VersionString.StringCompare(lhs, rhs));
        // The set finds a version only if hash code and equality both agree with the comparison as
        // numbers.
        Assert.Equal(asNumbers == 0, new HashSet<VersionString?> { lhs }.Contains(rhs));
    }
}
