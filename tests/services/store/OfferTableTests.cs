/*
 * Checks which offers a table accepts beside a list of products, and on which days a dated offer
 * is sent.
 */
namespace Services.Tests;

public class OfferTableTests
{
    [Fact]
    public void Each_faulty_offer_is_told_once_and_the_rest_stays()
    {
        var table = new OfferTable();
        (string Id, string Products)[] rows = [("a", "FREE coins"), ("a", "coins"), ("b", "coins gone"), ("c", "coins FREE"), ("d", ""), ("e", "coins")];
        table.Rows.AddRange(rows.Select(row => new OfferRow { Id = row.Id, Products = [.. row.Products.Split(' ', StringSplitOptions.RemoveEmptyEntries)] }));
        List<string> faulty = [];
        // Only coins is a known product. The second a repeats an id, b and c name something
        // unknown, and d is empty; FREE passes in front of coins but not behind it.
        Assert.Equal(["a", "e"], table.Sound([new() { Id = "coins" }], (id, _) => faulty.Add(id)).Select(row => row.Id));
        Assert.Equal(["a", "b", "c", "d"], faulty);
    }

    /// <summary>
    /// The dates are month times 100 plus day, so 1120 is 20 November, and both end days count.
    /// </summary>
    [Theory, InlineData(11, 19, false), InlineData(11, 20, true), InlineData(11, 30, true), InlineData(12, 1, false)]
    public void An_offer_with_dates_is_sent_from_the_first_to_the_last(int month, int day, bool isSent) =>
        Assert.Equal(isSent, new OfferRow { SentFrom = 1120, SentTo = 1130 }.IsSentOn(new(2027, month, day)));
}
