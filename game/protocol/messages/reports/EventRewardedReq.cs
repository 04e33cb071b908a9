namespace Varnok.Protocol;

/// <summary>Reports that an event has given a reward.</summary>
[ToServer]
public class EventRewardedReq : PostReportReq
{
    public string? RewardId;
    public string? RewardBundleId;
    public List<ServerItem>? RewardedItems;

    [Reply] public List<ServerItem>? TotalItems;
}
