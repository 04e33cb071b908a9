/*
 * Works out the next gift from the account's attendance record, and lets Judge compare the
 * player's own time with the last claim and with the visit's time. Only an OK moves the record on
 * and hands out the gift through Deliveries; a refusal moves nothing, but the claim still carries
 * the record and the reason. First days and weekly tables keep separate day numbers and times in
 * that one record.
 */
using Varnok;
using Varnok.Protocol;

namespace Services;

/// <summary>Gives one gift for each day on the player's calendar: eight first days, then the weeks A, B and C over and over.</summary>
static class DailyRewards
{
    /// <summary>How far a player's clock may be off UTC; no time zone on earth is further.</summary>
    static readonly TimeSpan furthestOff = TimeSpan.FromDays(1);

    public static bool Claim(Visit visit, FirstDailyRewardReq claim)
    {
        var record = claim.Solid = visit.Account.Attendance;
        var day = record.LastFirstRewardDayNumber + 1;
        var gift = visit.Tables.FirstDailyRewards.GetValueOrDefault(day);
        // Tested before the dates, so that a player who has had all the first days gets Finished,
        // even on the day of the last gift.
        claim.Result = day > ServerTables.FIRST_REWARD_DAYS
            ? DailyRewardReqResult.Finished
            : Judge(visit, claim.LocalTime, record.LastFirstRewardTimestamp, gift);
        if (claim.Result != DailyRewardReqResult.OK) return false;

        record.LastFirstRewardDayNumber = claim.DayNumber = day;
        record.LastFirstRewardTimestamp = record.Timestamp = claim.LocalTime.ToClockTime();
        Deliveries.HandOut(visit, claim.GainedItems = [.. gift!]);
        return true;
    }

    public static bool Claim(Visit visit, BasicDailyRewardReq claim)
    {
        var record = claim.Solid = visit.Account.Attendance;
        // After the last day of a table comes day 1 of the next: the end of C leads to day 1 of A.
        var (table, day) = record.LastBasicRewardDayNumber < ServerTables.BASIC_REWARD_DAYS
            ? (record.BasicRewardTable, record.LastBasicRewardDayNumber + 1)
            : (After(record.BasicRewardTable), 1);
        var gift = visit.Tables.BasicDailyRewards.GetValueOrDefault((table, day));
        claim.Result = Judge(visit, claim.LocalTime, record.LastBasicRewardTimestamp, gift);
        if (claim.Result != DailyRewardReqResult.OK) return false;

        record.BasicRewardTable = claim.Table = table;
        record.LastBasicRewardDayNumber = claim.DayNumber = day;
        record.LastBasicRewardTimestamp = record.Timestamp = claim.LocalTime.ToClockTime();
        Deliveries.HandOut(visit, claim.GainedItems = [.. gift!]);
        return true;
    }

    static DailyRewardReqResult Judge(Visit visit, DateTime claimed, DateTime last, ServerItem[]? gift)
    {
        if (DailyRewardSolid.DayOf(claimed) == DailyRewardSolid.DayOf(last)) return DailyRewardReqResult.AlreadyRewarded;
        // Exactly one day off still passes: at noon UTC on the 10th, claims from noon on the 9th
        // to noon on the 11th do, unless they are before the last one.
        if (claimed < last || visit.UtcNow - claimed > furthestOff) return DailyRewardReqResult.PastDate;
        if (claimed - visit.UtcNow > furthestOff) return DailyRewardReqResult.FutureDate;
        return gift == null ? DailyRewardReqResult.Unknown : DailyRewardReqResult.OK;
    }

    static BasicDailyRewardTable After(BasicDailyRewardTable table) => table == BasicDailyRewardTable.C ? BasicDailyRewardTable.A : table + 1;
}
