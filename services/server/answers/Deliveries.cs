using Varnok.Protocol;

namespace Services;

/// <summary>
/// Counts what was handed out and has no balance here: costumes, lives, minutes of unlimited items, and each kind of purchase. The client
/// counts the same things, and so finds out what was in a reply that it never read.
/// </summary>
static class Deliveries
{
    /// <summary>Adds items to the player's balances, and counts those that have none.</summary>
    public static void HandOut(Visit visit, IEnumerable<ServerItem> items)
    {
        foreach (var item in items)
        {
            if (Account.HasBalance(item.Type)) visit.Account.Add(item.Type, item.Count);
            else Count(visit, item);
        }
    }

    /// <summary>All counts of an account since its creation. Costumes come once each, without a number.</summary>
    public static List<ServerItem> Totals(Visit visit) => visit.Database.Query(
        "SELECT item, name, count FROM deliveries WHERE account = ?1",
        row => new ServerItem { Type = (ServerItemType)row.GetInt32(0), StringArg = row.GetString(1), IntArg = row.GetInt32(2) }, visit.Account.Id);

    public static void Forget(Visit visit) => visit.Database.Execute("DELETE FROM deliveries WHERE account = ?1", visit.Account.Id);

    static void Count(Visit visit, ServerItem item)
    {
        // Only a costume is told apart by its text. With other kinds it says where the item came from, which must not split the count.
        var name = item.Type is ServerItemType.Costume or ServerItemType.None ? item.StringArg : null;
        visit.Database.Execute(
            "INSERT INTO deliveries VALUES (?1, ?2, ?3, ?4) ON CONFLICT DO UPDATE SET count = min(count + ?4, ?5)",
            visit.Account.Id, (int)item.Type, name ?? "", Math.Max(item.Count, 0), int.MaxValue);
    }
}
