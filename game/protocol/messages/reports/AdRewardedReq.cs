namespace Varnok.Protocol;

/// <summary>Reports that a reward was doubled for an advert.</summary>
[ToServer]
public class AdRewardedReq : PostReportReq
{
    /// <summary>The doubled reward, as in <see cref="AdRewardIds"/>.</summary>
    public string? AdType;
    public DateTime ClockTime;
    public List<ServerItem>? RewardedItems;

    [Reply] public List<ServerItem>? TotalItems;
}
