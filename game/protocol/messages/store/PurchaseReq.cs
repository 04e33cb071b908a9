namespace Varnok.Protocol;

/// <summary>Buys something for coins, at the price that the server knows.</summary>
[ToServer]
public class PurchaseReq : SuccessRequestBase
{
    public PurchaseKind Kind;

    [Reply] public List<ServerItem>? TotalItems;
}
