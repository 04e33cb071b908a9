namespace Varnok.Protocol;

/// <summary>Sets for a developer when a daily gift was last claimed.</summary>
[ToServer]
public class DevSetAttendanceTimeReq : SuccessRequestBase
{
    public bool IsFirstDailyReward;
    public DateTime Time;
    public BasicDailyRewardTable Table;
}
