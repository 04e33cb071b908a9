using Varnok;
using Varnok.Protocol;

namespace Services;

/// <summary>Gives one gift for each day on the player's calendar: eight first days, then the weeks A, B and C over and over.</summary>
static class DailyRewards
{
    const string FIRST_DAYS = "first days", WEEKS = "weeks";

    /// <summary>How far a player's clock may be ahead of UTC; no time zone on earth is further.</summary>
    static readonly TimeSpan furthestAhead = TimeSpan.FromDays(1);

    public static bool Claim(Visit visit, FirstDailyRewardReq claim)
    {
        var record = claim.Solid = visit.Account.Attendance;
        var day = record.LastFirstRewardDayNumber + 1;
        var gift = visit.Tables.FirstDailyRewards.GetValueOrDefault(day);
        claim.Result = day > ServerTables.FIRST_REWARD_DAYS
            ? DailyRewardReqResult.Finished
            : Judge(visit, FIRST_DAYS, claim.LocalTime, record.LastFirstRewardTimestamp, gift);
        if (claim.Result != DailyRewardReqResult.OK) return false;

        record.LastFirstRewardDayNumber = claim.DayNumber = day;
        record.LastFirstRewardTimestamp = record.Timestamp = claim.LocalTime.ToClockTime();
        GiftTimes.Add(visit, FIRST_DAYS, DailyRewardSolid.DayOf(claim.LocalTime));
        Deliveries.HandOut(visit, claim.GainedItems = [.. gift!]);
        return true;
    }

    public static bool Claim(Visit visit, BasicDailyRewardReq claim)
    {
        var record = claim.Solid = visit.Account.Attendance;
        var (table, day) = record.LastBasicRewardDayNumber < ServerTables.BASIC_REWARD_DAYS
            ? (record.BasicRewardTable, record.LastBasicRewardDayNumber + 1)
            : (After(record.BasicRewardTable), 1);
        var gift = visit.Tables.BasicDailyRewards.GetValueOrDefault((table, day));
        claim.Result = Judge(visit, WEEKS, claim.LocalTime, record.LastBasicRewardTimestamp, gift);
        if (claim.Result != DailyRewardReqResult.OK) return false;

        record.BasicRewardTable = claim.Table = table;
        record.LastBasicRewardDayNumber = claim.DayNumber = day;
        record.LastBasicRewardTimestamp = record.Timestamp = claim.LocalTime.ToClockTime();
        GiftTimes.Add(visit, WEEKS, DailyRewardSolid.DayOf(claim.LocalTime));
        Deliveries.HandOut(visit, claim.GainedItems = [.. gift!]);
        return true;
    }

    /// <summary>Forgets claims made with a clock that was ahead, as they would stop all gifts until then.</summary>
    public static void PassOverFutureClaims(Visit visit)
    {
        var record = visit.Account.Attendance;
        var today = visit.UtcNow.ToLocalTime().ToClockTime();
        if (IsAhead(visit, record.LastFirstRewardTimestamp)) record.LastFirstRewardTimestamp = GiftTimes.Last(visit, FIRST_DAYS, until: today);
        if (IsAhead(visit, record.LastBasicRewardTimestamp)) record.LastBasicRewardTimestamp = GiftTimes.Last(visit, WEEKS, until: today);
    }

    static DailyRewardReqResult Judge(Visit visit, string row, DateTime claimed, DateTime last, ServerItem[]? gift)
    {
        var day = DailyRewardSolid.DayOf(claimed);
        if (day == DailyRewardSolid.DayOf(last) || day == GiftTimes.Last(visit, row, until: day)) return DailyRewardReqResult.AlreadyRewarded;
        if (claimed < last) return DailyRewardReqResult.PastDate;
        if (IsAhead(visit, claimed)) return DailyRewardReqResult.FutureDate;
        return gift == null ? DailyRewardReqResult.Unknown : DailyRewardReqResult.OK;
    }

    static bool IsAhead(Visit visit, DateTime time) => time - visit.UtcNow > furthestAhead;

    static BasicDailyRewardTable After(BasicDailyRewardTable table) => table == BasicDailyRewardTable.C ? BasicDailyRewardTable.A : table + 1;
}
