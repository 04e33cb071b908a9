namespace Varnok.Protocol;

/// <summary>A watched advert whose kind tells its coins, as a stored journal may still hold it.</summary>
[ToServer]
public class AdWatchedReqV2 : PostReportReq
{
    public int UserAdTier;
    public AdKind Kind;

    [Reply] public int TotalCoinCount;
}
