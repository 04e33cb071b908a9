namespace Varnok.Protocol;

/// <summary>Claims the day's gift of the weeks that follow the first days.</summary>
[ToServer]
public class BasicDailyRewardReq : SuccessRequestBase
{
    /// <summary>The player's clock time: its date is the day that is claimed.</summary>
    public DateTime LocalTime;

    [Reply] public DailyRewardReqResult Result;
    [Reply] public BasicDailyRewardTable Table;
    [Reply] public int DayNumber;
    [Reply] public List<ServerItem>? GainedItems;
    [Reply] public DailyRewardSolid? Solid;
}
