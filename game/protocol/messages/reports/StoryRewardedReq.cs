namespace Varnok.Protocol;

/// <summary>Reports that the story has given a reward.</summary>
[ToServer]
public class StoryRewardedReq : PostReportReq
{
    public string? RewardId;
    public List<ServerItem>? RewardedItems;

    [Reply] public List<ServerItem>? TotalItems;
}
