namespace Varnok.Protocol;

/// <summary>Asks for goods that were paid but never delivered.</summary>
[ToServer]
public class RestoredPayReq : SuccessRequestBase
{
    [Reply] public RestoredPayResult Result;
    [Reply] public List<string>? RestoredProductIds;
    [Reply] public List<ServerItem>? VariedItems;
    [Reply] public InAppPayInfo? InAppPayInfo;
}
