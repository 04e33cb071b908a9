namespace Varnok.Protocol;

/// <summary>Which daily gifts were claimed, and when. The server keeps it.</summary>
public class DailyRewardSolid : DataSolid
{
    public int MaxFirstRewardDayNumberInPast;
    public int LastFirstRewardDayNumber;
    public DateTime LastFirstRewardTimestamp;
    public BasicDailyRewardTable BasicRewardTable;
    public int LastBasicRewardDayNumber;
    public DateTime LastBasicRewardTimestamp;
}
