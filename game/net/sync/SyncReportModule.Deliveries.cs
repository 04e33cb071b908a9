using System.Collections;

namespace Varnok;

// The part of the module for items without a balance on the server: costumes, lives, timed items, refills and extra moves. Client and
// server both count them. If the server has counted more, its reply was lost, and the player gets the missing items at the next login.
public partial class SyncReportModule
{
    /// <summary>Prefixes of keys in the stash: for items received, and for extra moves that are paid but not used yet.</summary>
    const string RECEIVED = "RECEIVED_", PREPAID = "PREPAID_";

    /// <summary>The totals of the last sync; empty once they have been compared with the client's.</summary>
    List<ServerItem> deliveries = [];

    /// <summary>Compares the totals without a new login, after a reply that couldn't be read.</summary>
    public class CatchUpReq : SuccessRequestBase;

    /// <summary>Counts an item as received. Has to be saved in the same frame as the item itself.</summary>
    public static void CountReceived(ServerItem item)
    {
        var key = ReceivedKey(item);
        StashStorage.SetInt(key, int.CreateSaturating((long)StashStorage.GetInt(key, 0) + item.Count));
        StorageModule.SaveNow<StashStorage>();
    }

    /// <summary>Returns how often the player has paid for extra moves of this kind without getting them, as the reply was lost.</summary>
    public static int CountPrepaid(PurchaseKind kind) => StashStorage.GetInt(PREPAID + kind, 0);

    /// <summary>Uses one payment counted by <see cref="CountPrepaid"/>; false when there is none.</summary>
    public static bool TakePrepaid(PurchaseKind kind)
    {
        if (CountPrepaid(kind) == 0) return false;
        AddPrepaid(kind, -1);
        return true;
    }

    static string ReceivedKey(ServerItem item) => RECEIVED + (item.Type == ServerItemType.None ? item.Desc : $"{item.Type}");

    static void AddPrepaid(PurchaseKind kind, int times)
    {
        StashStorage.SetInt(PREPAID + kind, CountPrepaid(kind) + times);
        StorageModule.SaveNow<StashStorage>();
    }

    static void FillUp(PurchaseKind kind)
    {
        if (kind == PurchaseKind.HeartFull) Heart.Refill();
        if (kind == PurchaseKind.BatteryFull) BatteryPack.Refill();
    }

    /// <summary>Gives the player items whose replies were lost. Stash and wardrobe must be compared with the server before.</summary>
    void HandOverMissed()
    {
        // Counts that the server no longer has are from before it reset a damaged account.
        var counted = StashStorage.IntKeys.Keys.Where(key => key.StartsWith(RECEIVED, StringComparison.Ordinal));
        foreach (var key in counted.Except(deliveries.Select(ReceivedKey)).ToArray()) StashStorage.RemoveInt(key);

        var costumes = deliveries.FindAll(item => item.Type == ServerItemType.Costume && !IsCollected(item));
        if (costumes.Count > 0) inventoryModule.ReceiveCostumes(costumes);
        foreach (var item in deliveries.Where(item => item.Type != ServerItemType.Costume))
        {
            var missed = item.Clone();
            missed.Count -= StashStorage.GetInt(ReceivedKey(item), 0);
            if (missed.Count == 0) continue;
            CountReceived(missed);
            if (missed.Count > 0) HandOver(missed);
        }
        deliveries = [];

        static bool IsCollected(ServerItem item) =>
            CostumeItem.ReadUniqueKey(item.Desc ?? "") is not { } costume || CostumeStorage.CollectCostumes.Contains(costume);
    }

    void HandOver(ServerItem missed)
    {
        LogSystem.Info($"Handed over late: {missed.Type} {missed.Desc} {missed.Count}");
        if (missed.Type == ServerItemType.Heart) Heart.Charge(missed.Count, -Heart.GetChargeElapsedTime(), allowOverCharge: true);
        else if (ServerItemTypeUtil.IsTimeLimited(missed.Type)) Server.Add(missed);
        else if (Enum.TryParse<PurchaseKind>(missed.Desc, out var kind))
        {
            UserRecord.Increase(UserRecordType.UseCoin, missed.Count * CoinPrices.Of(kind));
            FillUp(kind);
            if (kind is >= PurchaseKind.MoreTurnLv1 and <= PurchaseKind.MoreTurnLv5) AddPrepaid(kind, missed.Count);
        }
    }

    [RequestHandler]
    IEnumerator Handler(CatchUpReq req) => Ask(req, new SyncReqV3(), reply =>
    {
        if (!reply.Success) return;
        BookTotals(reply.TotalItems);
        NoteDeliveries(reply.TotalItems);
        HandOverMissed();
    });

    /// <summary>Remembers the totals of kinds without a balance, to compare them later.</summary>
    void NoteDeliveries(List<ServerItem>? totals) =>
        deliveries = [.. (totals ?? []).OfType<ServerItem>().Where(item => !ServerItemTypeUtil.Counted.Contains(item.Type))];
}
