namespace Varnok.Protocol;

/// <summary>Reports that a costume was bought, or given for an advert.</summary>
[ToServer]
public class CostumeBoughtReqV2 : PostReportReq
{
    public string? CostumeKey;
    public int CoinCost;
    public int EventTicketCost;
    public bool IsRewardedByAd;

    [Reply] public int TotalCoinCount;
    [Reply] public int TotalEventTicketCount;
}
