namespace Varnok;

/// <summary>Will journal what happened and report it to the server. So far it only counts what was spent in the player's records.</summary>
public class SyncReportModule : Module
{
    /// <summary>The server keeps the shop open; it may say otherwise when the player logs in.</summary>
    public static bool StoreEnable { get; set; } = true;

    /// <summary>False for no costume, or a price below nothing.</summary>
    public bool BuyCostume(string costumeKey, CostumeSalePrice price)
    {
        if (price.Gold < 0 || price.EventTicket < 0 || string.IsNullOrEmpty(costumeKey)) return false;
        UserRecord.Increase(UserRecordType.UseCoin, price.Gold);
        UserRecord.Increase(UserRecordType.UseEventTicket, price.EventTicket);
        return true;
    }
}
