/*
 * Puts one good row and one faulty row into a table and checks both what remains for sale and the
 * single complaint.
 */
namespace Services.Tests;

/// <summary>Tests that a product with wrong data is reported once, and that the others are still sold.</summary>
public class ProductTableTests
{
    /// <summary>
    /// A repeated id or a missing price costs the whole row, and of two equal ids the first stays.
    /// An unknown good or costume is only cut out of its row, which is still sold, if need be with
    /// 0 coins.
    /// </summary>
    [Theory]
    [InlineData("good", 1, "Coin_7", "", "good: the id is there twice", "good 5")]
    [InlineData("odd", 0, "Coin_7", "", "odd: it has no price", "good 5")]
    [InlineData("odd", 1, "Star_3", "", "odd: Star_3 is nothing that can be sold", "good 5, odd 0")]
    [InlineData("odd", 1, "Coin_7", "Jacket/ziriz", "odd: Jacket/ziriz is not the key of a costume", "good 5, odd 7")]
    [InlineData("odd", 1, "Coin_7", "Hat/ziriz/1", "odd: Hat/ziriz/1 is not the key of a costume", "good 5, odd 7")]
    public void A_fault_is_taken_out(string id, float price, string good, string costume, string complaint, string sold)
    {
        var table = new ProductTable();
        table.Rows.Add(new() { Id = "good", Price = 1, Goods = ["Coin_5"] });
        table.Rows.Add(new() { Id = id, Price = price, Goods = [good], Costumes = costume.Length > 0 ? [costume] : [] });
        List<string> complaints = [];
        var rows = table.Sound((row, problem) => complaints.Add($"{row}: {problem}")).Select(row => row.ToPayItem());
        // The costumes follow the coins directly, so "odd 7" also proves that the wrong costume is
        // gone.
        Assert.Equal(sold, string.Join(", ", rows.Select(row => $"{row.Id} {row.TotalCoin}{row.Costumes}")));
        Assert.Equal([complaint], complaints);
    }
}
