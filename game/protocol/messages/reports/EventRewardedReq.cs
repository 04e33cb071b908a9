namespace Varnok.Protocol;

/// <summary>An event has given something.</summary>
[ToServer]
public class EventRewardedReq : PostReportReq
{
    public string? RewardId;
    public string? RewardBundleId;
    public List<ServerItem>? RewardedItems;

    [Reply] public List<ServerItem>? TotalItems;
}
