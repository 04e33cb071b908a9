using Varnok.Protocol;

namespace Services;

/// <summary>
/// Sums up what was handed out and has no balance here: costumes, lives, minutes of what is endless for a while, and how often each kind
/// of purchase was made. The client counts the same, and finds by it what was in a reply that nobody has read.
/// </summary>
static class Deliveries
{
    /// <summary>Adds to the balances, and counts what has none.</summary>
    public static void HandOut(Visit visit, IEnumerable<ServerItem> items)
    {
        foreach (var item in items)
        {
            if (Account.HasBalance(item.Type)) visit.Account.Add(item.Type, item.Count);
            else Count(visit, item);
        }
    }

    /// <summary>A costume has no number, all else is the sum of an account's life.</summary>
    public static List<ServerItem> Totals(Visit visit) => visit.Database.Query(
        "SELECT item, name, count FROM deliveries WHERE account = ?1",
        row => new ServerItem { Type = (ServerItemType)row.GetInt32(0), StringArg = row.GetString(1), IntArg = row.GetInt32(2) }, visit.Account.Id);

    public static void Forget(Visit visit) => visit.Database.Execute("DELETE FROM deliveries WHERE account = ?1", visit.Account.Id);

    static void Count(Visit visit, ServerItem item)
    {
        // Other kinds may bring the name of a sender.
        var name = item.Type is ServerItemType.Costume or ServerItemType.None ? item.StringArg : null;
        visit.Database.Execute(
            "INSERT INTO deliveries VALUES (?1, ?2, ?3, ?4) ON CONFLICT DO UPDATE SET count = min(count + ?4, ?5)",
            visit.Account.Id, (int)item.Type, name ?? "", Math.Max(item.Count, 0), int.MaxValue);
    }
}
