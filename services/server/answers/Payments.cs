using Varnok.Protocol;

namespace Services;

/// <summary>What is bought for money: each receipt brings the goods of its shop row, once.</summary>
static class Payments
{
    /// <summary>Remembers what the piggy bank holds, until the receipt comes.</summary>
    public static bool Prepare(Visit visit, PreparePayReq prepare)
    {
        if (!visit.Tables.PayItems.Any(row => row.ProductId == prepare.ProductId)) return false;
        visit.Database.Execute(
            "INSERT OR REPLACE INTO prepared_payments VALUES (?1, ?2, ?3)", visit.Account.Id, prepare.ProductId, prepare.IntArg1);
        return true;
    }

    public static bool Grant(Visit visit, PayReq pay)
    {
        pay.Result = TryGrant(visit, pay);
        pay.InAppPayInfo = Summary(visit);
        return pay.Result == PayReqResult.OK;
    }

    /// <summary>A receipt is granted in the request that brings it, so nothing is ever owed.</summary>
    public static bool Restore(Visit visit, RestoredPayReq restore)
    {
        restore.Result = RestoredPayResult.OK;
        restore.RestoredProductIds = [];
        restore.VariedItems = [];
        restore.InAppPayInfo = Summary(visit);
        return true;
    }

    public static bool NoteFailure(Visit visit, ReportPayFailReq failure)
    {
        visit.Log($"the payment of {failure.ProductId} failed: {failure.Reason}");
        return true;
    }

    /// <summary>The shop's rows say all that there is to say of a product.</summary>
    public static bool Describe(GetInAppPayAdditionalInfoReq info)
    {
        info.ProductIdToInfo = [];
        return true;
    }

    public static InAppPayInfo Summary(Visit visit)
    {
        var bought = visit.Database.Query("SELECT product FROM payments WHERE account = ?1", row => row.GetString(0), visit.Account.Id);
        return new InAppPayInfo { IsCoin1Bought = HasPack(1), IsCoin2Bought = HasPack(2), IsCoin3Bought = HasPack(3), BoughtIds = [.. bought] };

        bool HasPack(int number) => bought.Any(product => product.EndsWith($"_coins_{number}", StringComparison.Ordinal));
    }

    static PayReqResult TryGrant(Visit visit, PayReq pay)
    {
        var receipt = pay.LuskBillingInfo is { StampToken: { Length: > 0 } stamp } ? AccountRows.Hash(stamp) : null;
        if (receipt == null && !visit.Settings.AllowsDevelopers) return PayReqResult.NoPrivilege;

        // A payment that the store hands in late names the product instead of the row.
        var rows = visit.Tables.PayItems;
        var row = rows.FirstOrDefault(each => each.Id == pay.ItemId) ?? rows.FirstOrDefault(each => each.ProductId == pay.ItemId);
        if (row == null) return PayReqResult.NoSuchItem;
        if (receipt != null && pay.LuskBillingInfo!.ProductId != row.ProductId) return PayReqResult.StampInvalid;
        var entered = visit.Database.Execute(
            "INSERT INTO payments VALUES (?1, ?2, ?3) ON CONFLICT DO NOTHING", visit.Account.Id, row.ProductId, receipt);
        if (entered == 0) return PayReqResult.Duplicated;

        pay.VariedItems = GoodsOf(row, TakeSavedCoins(visit, row));
        visit.Account.Add(pay.VariedItems);
        return PayReqResult.OK;
    }

    /// <summary>Only a piggy bank's row has room for any.</summary>
    static int TakeSavedCoins(Visit visit, PayItemRow row)
    {
        var saved = visit.Database.Number(
            "DELETE FROM prepared_payments WHERE account = ?1 AND product = ?2 RETURNING coins", visit.Account.Id, row.ProductId);
        return (int)Math.Max(Math.Min(saved, row.ArgMax), 0);
    }

    static List<ServerItem> GoodsOf(PayItemRow row, int savedCoins)
    {
        (ServerItemType Type, int Count)[] amounts =
        [
            (ServerItemType.CashCoin, row.CashCoin + savedCoins),
            (ServerItemType.FreeCoin, row.FreeCoin),
            (ServerItemType.BoosterRocketAndButterfly, row.RocketAndButterfly),
            (ServerItemType.BoosterBomb, row.Bomb),
            (ServerItemType.BoosterCube, row.Cube),
            (ServerItemType.Eraser, row.Eraser),
            (ServerItemType.Scissors, row.Scissors),
            (ServerItemType.Hammer, row.Hammer),
            (ServerItemType.InfiniteHeart, row.InfiniteHeart),
            (ServerItemType.InfiniteBoosterRnB, row.InfiniteBoosterRnB),
            (ServerItemType.InfiniteBoosterBomb, row.InfiniteBoosterBomb),
            (ServerItemType.InfiniteBoosterCube, row.InfiniteBoosterCube),
            (ServerItemType.SeasonCoin, row.SeasonCoin),
        ];
        var costumes = (row.Costumes ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return
        [
            .. amounts.Where(each => each.Count > 0).Select(each => ServerItem.NewStackable(each.Type, each.Count)),
            .. costumes.Select(ServerItem.NewCostume),
        ];
    }
}
