namespace Varnok.Protocol;

/// <summary>Reports that an advert was watched to its end.</summary>
[ToServer]
public class AdWatchedReqV3 : PostReportReq
{
    public int UserAdTier;
    public AdKind Kind;
    public int CoinRewarded;

    [Reply] public int TotalCoinCount;
}
