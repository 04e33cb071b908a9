using Varnok;
using Varnok.Protocol;

namespace Services;

/// <summary>An offer on the server. Its days count from each player's own day 0, so that everybody gets all offers in turn.</summary>
public class OfferRow : TableRow
{
    public const int MOST_PRODUCTS = 3;

    /// <summary>The ids of the products on offer; the first may be "FREE".</summary>
    public List<string> Products = [];

    /// <summary>The day on which a limited offer ends; 0 for a special offer.</summary>
    public int UntilDay;

    /// <summary>The first and last day of the year on which the offer is sent: 1120 is 20 November. 0 sends it all year.</summary>
    public int SentFrom, SentTo;

    /// <summary>Settings such as "priority=1,type=Halloween", which the client reads; see <c>SpecialOfferArgs</c>.</summary>
    public string Args = "";

    public bool IsSentOn(DateTime day) => SentFrom == 0 || day.Month * 100 + day.Day is var date && SentFrom <= date && date <= SentTo;

    public SpecialOfferRow ToSpecialOffer(DateTime dayZero) => new()
    {
        Id = Id,
        Begin = dayZero,
        End = dayZero.AddDays(UntilDay),
        ProductId1 = ProductIdAt(0),
        ProductId2 = ProductIdAt(1),
        ProductId3 = ProductIdAt(2),
        ArgsForClient = Args,
        Active = true,
    };

    string ProductIdAt(int index) => Products.ElementAtOrDefault(index) switch
    {
        null => "",
        LimitedOfferDialog.FREE => LimitedOfferDialog.FREE,
        var name => ProductRow.ProductIdOf(name),
    };
}
