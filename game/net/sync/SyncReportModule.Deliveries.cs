using System.Collections;

namespace Varnok;

/// <summary>
/// What the server hands out and keeps no balance of: costumes, lives, minutes, refills, moves. Both sides sum it up. Whatever the server has
/// counted and this side has not was in a reply that nobody read; it is handed over at the next login.
/// </summary>
public partial class SyncReportModule
{
    /// <summary>Begins the keys of the stash that hold what this side has counted, and the moves that are paid for and not yet had.</summary>
    const string RECEIVED = "RECEIVED_", PREPAID = "PREPAID_";

    /// <summary>As the last sync told; empty once it is compared.</summary>
    List<ServerItem> deliveries = [];

    /// <summary>Reads the totals without a login, for whoever got a reply that could not be read.</summary>
    public class CatchUpReq : SuccessRequestBase;

    /// <summary>Whoever hands over lives or minutes of the server calls this in the same <see cref="StorageModule.SaveTogether"/>.</summary>
    public static void CountReceived(ServerItem item)
    {
        var key = ReceivedKey(item);
        StashStorage.SetInt(key, int.CreateSaturating((long)StashStorage.GetInt(key, 0) + item.Count));
        StorageModule.SaveNow<StashStorage>();
    }

    /// <summary>How often moves of that kind were paid for without a reply that was read, and not had since.</summary>
    public static int CountPrepaid(PurchaseKind kind) => StashStorage.GetInt(PREPAID + kind, 0);

    /// <summary>True once for each that is counted so.</summary>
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

    /// <summary>To be called when the backup of stash and wardrobe is settled. Afterwards both sides have the same sums.</summary>
    void HandOverMissed()
    {
        using var together = StorageModule.SaveTogether();
        // A server whose accounts were damaged has begun anew.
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

    /// <summary>Totals of what has no counter are deliveries.</summary>
    void NoteDeliveries(List<ServerItem>? totals) =>
        deliveries = [.. (totals ?? []).OfType<ServerItem>().Where(item => !Inventory.CountedTypes.Contains(item.Type))];
}
