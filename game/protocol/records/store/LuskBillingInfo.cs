namespace Varnok.Protocol;

/// <summary>The store's receipt of a payment.</summary>
public class LuskBillingInfo
{
    public string? ProductId;
    public string? StampToken;
    public string? ServicePayload;
}
