namespace Varnok.Protocol;

/// <summary>Reports a watched advert in an old form, where its kind decides the coins. Stored journals may still contain it.</summary>
[ToServer]
public class AdWatchedReqV2 : PostReportReq
{
    public int UserAdTier;
    public AdKind Kind;

    [Reply] public int TotalCoinCount;
}
