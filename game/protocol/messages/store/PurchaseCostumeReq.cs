/*
 * Differs from the season coin purchase in the currency that the total is in.
 */
namespace Varnok.Protocol;

/// <summary>Buys costumes for coins.</summary>
[ToServer]
public class PurchaseCostumeReq : SuccessRequestBase
{
    public List<CostumeItem>? Costumes;
    public int TotalPrice;

    [Reply] public List<ServerItem>? TotalItems;
}
