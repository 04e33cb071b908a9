namespace Varnok.Protocol;

/// <summary>Records which daily gifts the player has claimed, and when. Only the server changes it.</summary>
public class DailyRewardSolid : DataSolid
{
    public int MaxFirstRewardDayNumberInPast;
    public int LastFirstRewardDayNumber;
    public DateTime LastFirstRewardTimestamp;
    public BasicDailyRewardTable BasicRewardTable;
    public int LastBasicRewardDayNumber;
    public DateTime LastBasicRewardTimestamp;

    /// <summary>Returns the day whose gift can be claimed at this time on the player's clock. It changes at midnight.</summary>
    public static DateTime DayOf(DateTime time) => time.Date;
}
