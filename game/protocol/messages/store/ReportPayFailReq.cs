namespace Varnok.Protocol;

/// <summary>Reports that a payment failed at the store.</summary>
[ToServer]
public class ReportPayFailReq : SuccessRequestBase
{
    public string? Reason;
    public string? ProductId;
    public string? ProductName;
    public string? LocalizedPrice;
    public string? Market;
}
