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

    /// <summary>The day whose gift can be claimed at a time on the player's clock: it changes at midnight, for game and server alike.</summary>
    public static DateTime DayOf(DateTime time) => time.Date;
}
