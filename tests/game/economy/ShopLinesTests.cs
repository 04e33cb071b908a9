namespace Varnok.Tests;

/// <summary>Tests how the shop arranges packages (capitals), packs (small letters), the special offer (O) and the piggy bank ($).</summary>
public class ShopLinesTests
{
    [Theory]
    [InlineData("", "", "")]
    [InlineData("ABcd", "A O c$", "A B cd")]
    [InlineData("abCd", "ab C", "ab C dd")]
    [InlineData("aB", "O", "B")]
    [InlineData("Abcde", "A bc de", "A bc de")]
    [InlineData("abcD", "ab D", "ab D")]
    public void Packages_stand_alone_and_packs_in_pairs(string rows, string collapsed, string extended)
    {
        // The slots have the wrong order, and one of them belongs to no list.
        var slots = rows.Select((name, index) => Slot(name, place: index + 1)).Append(Slot('X', place: 0)).Reverse().ToList();
        Assert.Equal(collapsed, Describe(ShopLines.Collapsed(slots, offer: Slot('O', place: 0), piggyBank: Slot('$', place: 0))));
        Assert.Equal(extended, Describe(ShopLines.Extended(slots)));
    }

    static ShopItemSlot Slot(char name, int place) =>
        new(new() { Id = $"{name}", Eraser = char.IsUpper(name) ? 1 : 0 }, new(new($"shopItemFirst={place},shopItem={place}")), Product: null);

    static string Describe(List<List<ShopItemSlot>> lines) => string.Join(' ', lines.Select(line => string.Concat(line.Select(slot => slot.Row.Id))));
}
