namespace Varnok.Protocol;

/// <summary>Reports that tools were used during a stage.</summary>
[ToServer]
public class ItemUsedReq : PostReportReq
{
    public List<ServerItem>? UsedItems;

    [Reply] public List<ServerItem>? TotalItems;
}
