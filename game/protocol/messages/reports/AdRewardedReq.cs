namespace Varnok.Protocol;

/// <summary>A reward was doubled for an advert.</summary>
[ToServer]
public class AdRewardedReq : PostReportReq
{
    /// <summary>One of <see cref="AdRewardIds"/>.</summary>
    public string? AdType;
    public DateTime ClockTime;
    public List<ServerItem>? RewardedItems;

    [Reply] public List<ServerItem>? TotalItems;
}
