namespace Varnok.Protocol;

/// <summary>Sends the receipt of a payment, for which the server grants the goods.</summary>
[ToServer]
public class PayReq : SuccessRequestBase
{
    public string? ItemId;
    public LuskBillingInfo? LuskBillingInfo;
    public LuskProductInfo? LuskProductInfo;

    [Reply] public PayReqResult Result;
    [Reply] public List<ServerItem>? VariedItems;
    [Reply] public InAppPayInfo? InAppPayInfo;
}
