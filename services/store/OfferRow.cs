using Varnok;
using Varnok.Protocol;

namespace Services;

/// <summary>An offer as the server keeps it. Its dates count from each player's own day 0, so everybody meets all of them in turn.</summary>
public class OfferRow : TableRow
{
    public const int MOST_PRODUCTS = 3;

    /// <summary>Ids of the products' table; the first may be "FREE".</summary>
    public List<string> Products = [];

    /// <summary>The day on which a limited offer has ended; 0 for a special offer.</summary>
    public int UntilDay;

    /// <summary>The first and the last day of the year on which it is sent, as 1120 for 20 November; 0: always.</summary>
    public int SentFrom, SentTo;

    /// <summary>"priority=1,type=Halloween": what the client reads as <see cref="SpecialOfferModule.SpecialOfferArgs"/>.</summary>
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
