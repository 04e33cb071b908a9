namespace Varnok.Protocol;

/// <summary>The story has given something.</summary>
[ToServer]
public class StoryRewardedReq : PostReportReq
{
    public string? RewardId;
    public List<ServerItem>? RewardedItems;

    [Reply] public List<ServerItem>? TotalItems;
}
