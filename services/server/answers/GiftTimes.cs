using Varnok.Model;

namespace Services;

/// <summary>
/// Remembers when a player got free gifts that come again after a while. The clock is the machine's, and anybody can set it. So the last
/// few times are kept: one in the future blocks no gift, and changing the date to and fro brings none twice.
/// </summary>
static class GiftTimes
{
    const int KEPT = 20;

    public static void Add(Visit visit, string gift, DateTime time)
    {
        visit.Database.Execute("INSERT INTO gift_times VALUES (?1, ?2, ?3)", visit.Account.Id, gift, time.Ticks);
        visit.Database.Execute(
            """
            DELETE FROM gift_times WHERE account = ?1 AND gift = ?2 AND rowid <=
                (SELECT rowid FROM gift_times WHERE account = ?1 AND gift = ?2 ORDER BY rowid DESC LIMIT 1 OFFSET ?3)
            """,
            visit.Account.Id, gift, KEPT);
    }

    /// <summary>The latest time of a gift up to the given one; the earliest date when there is none.</summary>
    public static DateTime Last(Visit visit, string gift, DateTime until)
    {
        const string LAST = "SELECT coalesce(max(at), 0) FROM gift_times WHERE account = ?1 AND gift = ?2 AND at <= ?3";
        return new(visit.Database.Number(LAST, visit.Account.Id, gift, until.Ticks), until.Kind);
    }

    /// <summary>The last time that counts now for a gift that stays closed for a while.</summary>
    public static DateTime Last(Visit visit, string gift, TimeSpan wait)
    {
        const string ALL = "SELECT at FROM gift_times WHERE account = ?1 AND gift = ?2 ORDER BY rowid";
        var times = visit.Database.Query(ALL, row => new DateTime(row.GetInt64(0), visit.UtcNow.Kind), visit.Account.Id, gift);
        return times.Aggregate(new DateTime(0, visit.UtcNow.Kind), (one, other) => StashTimes.Later(one, other, visit.UtcNow, wait));
    }

    public static void Forget(Visit visit) => visit.Database.Execute("DELETE FROM gift_times WHERE account = ?1", visit.Account.Id);
}
