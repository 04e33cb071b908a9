namespace Varnok.Protocol;

/// <summary>Claims the gift of one of a new player's first days.</summary>
[ToServer]
public class FirstDailyRewardReq : SuccessRequestBase
{
    /// <summary>The time on the player's clock. Its date is the day that is claimed.</summary>
    public DateTime LocalTime;

    [Reply] public DailyRewardReqResult Result;
    [Reply] public int DayNumber;
    [Reply] public List<ServerItem>? GainedItems;
    [Reply] public DailyRewardSolid? Solid;
}
