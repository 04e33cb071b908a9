namespace Varnok.Protocol;

/// <summary>Sets when a daily gift was last claimed.</summary>
[ToServer]
public class DevSetAttendanceTimeReq : SuccessRequestBase
{
    public bool IsFirstDailyReward;
    public DateTime Time;
    public BasicDailyRewardTable Table;
}
