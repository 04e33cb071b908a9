namespace Varnok.Protocol;

/// <summary>Tools were used during a play.</summary>
[ToServer]
public class ItemUsedReq : PostReportReq
{
    public List<ServerItem>? UsedItems;

    [Reply] public List<ServerItem>? TotalItems;
}
