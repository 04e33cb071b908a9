/*
 * The sender states one total for the whole list, and the reply returns balances.
 */
namespace Varnok.Protocol;

/// <summary>Buys costumes for season coins.</summary>
[ToServer]
public class PurchaseBySeasonCoinReq : SuccessRequestBase
{
    public List<CostumeItem>? Costumes;
    public int TotalSeasonCoinPrice;

    [Reply] public List<ServerItem>? TotalItems;
}
