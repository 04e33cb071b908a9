/*
 * Checks how costume keys are parsed, written and refused.
 */
namespace Varnok.Tests;

public class CostumeItemTests
{
    /// <summary>
    /// The share key of a jacket leaves out the character, while that of a cosmetic keeps it. The
    /// type must be spelt exactly; a wrong case or a number gives Unknown.
    /// </summary>
    [Theory]
    [InlineData("Jacket/ziriz/379", "Jacket/ziriz/379", "Jacket/379")]
    [InlineData("Cosmetic/ziriz/Mask", "Cosmetic/ziriz/Mask", "Cosmetic/ziriz/Mask")]
    [InlineData("jacket/ziriz/379", "Unknown", "Unknown")]
    [InlineData("1/ziriz/379", "Unknown", "Unknown")]
    public void Keys_are_read_and_written(string text, string uniqueKey, string shareKey)
    {
        var item = CostumeItem.FromUniqueKey(text);
        Assert.Equal((uniqueKey, shareKey), (item.GetUniqueKey(), item.GetShareKey()));
        if (item.ItemType != CostumeItemType.Unknown) Assert.Equal(shareKey, CostumeItem.FromShareKey(shareKey).GetShareKey());
    }

    /// <summary>
    /// Refused are a unique key without exactly three parts, a share key for pants that names a
    /// character, and an empty id.
    /// </summary>
    [Fact]
    public void What_names_no_costume_is_refused()
    {
        Assert.Throws<ArgumentException>(() => CostumeItem.FromUniqueKey("Jacket/379"));
        Assert.Throws<ArgumentException>(() => CostumeItem.FromUniqueKey("Jacket/ziriz/379/x"));
        Assert.Throws<ArgumentException>(() => CostumeItem.FromShareKey("Pants/ziriz/380"));
        Assert.Throws<ArgumentException>(() => new CostumeItem(CostumeItemType.Pants, "ziriz", ""));
    }
}
