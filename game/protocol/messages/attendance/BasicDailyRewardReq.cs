namespace Varnok.Protocol;

/// <summary>Claims the gift of the day from the weekly rows, which follow a player's first days.</summary>
[ToServer]
public class BasicDailyRewardReq : SuccessRequestBase
{
    /// <summary>The time on the player's clock. Its date is the day that is claimed.</summary>
    public DateTime LocalTime;

    [Reply] public DailyRewardReqResult Result;
    [Reply] public BasicDailyRewardTable Table;
    [Reply] public int DayNumber;
    [Reply] public List<ServerItem>? GainedItems;
    [Reply] public DailyRewardSolid? Solid;
}
