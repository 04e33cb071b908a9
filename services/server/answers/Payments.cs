using Varnok.Protocol;

namespace Services;

/// <summary>Answers purchases for money. Each receipt that the store knows brings the goods of its product, once.</summary>
static class Payments
{
    /// <summary>Remembers the content of a piggy bank until its receipt comes.</summary>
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

    /// <summary>Lets the store forget a payment whose goods are saved. If that fails, its receipt comes again, as a duplicate.</summary>
    public static void Consume(AccountSettings settings, PayReq pay)
    {
        if (pay is not { Result: PayReqResult.OK or PayReqResult.Duplicated, LuskBillingInfo.StampToken: { } stamp }) return;
        try
        {
            LedgerOf(settings)?.Consume(stamp);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            settings.Warn("The store keeps a payment that is granted: " + problem.Message);
        }
    }

    /// <summary>Finds nothing to restore, since goods are granted in the same request that brings the receipt.</summary>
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

    /// <summary>Has nothing to add: the shop's rows say everything about a product.</summary>
    public static bool Describe(GetInAppPayAdditionalInfoReq info)
    {
        info.ProductIdToInfo = [];
        return true;
    }

    public static InAppPayInfo Summary(Visit visit)
    {
        var bought = Bought(visit);
        return new InAppPayInfo { IsCoin1Bought = HasPack(1), IsCoin2Bought = HasPack(2), IsCoin3Bought = HasPack(3), BoughtIds = [.. bought] };

        bool HasPack(int number) => bought.Any(product => product.EndsWith($"_coins_{number}", StringComparison.Ordinal));
    }

    static PaymentLedger? LedgerOf(AccountSettings settings) => settings.StoreFolder is { } folder ? new(folder) : null;

    /// <summary>The products of all payments so far; one that was bought twice is listed twice.</summary>
    static List<string> Bought(Visit visit) =>
        visit.Database.Query("SELECT product FROM payments WHERE account = ?1", row => row.GetString(0), visit.Account.Id);

    static PayReqResult TryGrant(Visit visit, PayReq pay)
    {
        var stamp = pay.LuskBillingInfo?.StampToken;
        var receipt = string.IsNullOrEmpty(stamp) ? null : AccountRows.Hash(stamp);
        if (receipt == null && !visit.Settings.AllowsDevelopers) return PayReqResult.NoPrivilege;

        // A payment that the store delivers late names the product instead of the shop's row.
        var rows = visit.Tables.PayItems;
        var row = rows.FirstOrDefault(each => each.Id == pay.ItemId) ?? rows.FirstOrDefault(each => each.ProductId == pay.ItemId);
        if (row == null) return PayReqResult.NoSuchItem;
        var drawn = DrawCostume(visit, row);
        var entered = visit.Database.Execute(
            "INSERT INTO payments VALUES (?1, ?2, ?3) ON CONFLICT DO NOTHING", visit.Account.Id, row.ProductId, receipt);
        if (entered == 0) return PayReqResult.Duplicated;
        if (receipt != null && LedgerOf(visit.Settings)?.Find(stamp!)?.ProductId != row.ProductId) return PayReqResult.StampInvalid;

        pay.VariedItems = GoodsOf(row, TakeSavedCoins(visit, row));
        if (drawn != null) pay.VariedItems.Add(ServerItem.NewCostume(drawn));
        Deliveries.HandOut(visit, pay.VariedItems);
        return PayReqResult.OK;
    }

    /// <summary>The next costume of a product that draws one. Each account has its own order; null when it has all of them.</summary>
    static string? DrawCostume(Visit visit, PayItemRow row)
    {
        var draws = visit.Tables.CostumeDraws;
        if (!draws.TryGetValue(row.ProductId!, out var pieces)) return null;
        var granted = Bought(visit).Count(product => draws.GetValueOrDefault(product)?.SequenceEqual(pieces) == true);
        return pieces.OrderBy(piece => Convert.ToHexString(AccountRows.Hash($"{visit.Account.CreatedUtc.Ticks} {piece}")), StringComparer.Ordinal)
            .ElementAtOrDefault(granted);
    }

    /// <summary>Takes the coins that a piggy bank had saved up when its payment began; 0 for all other products.</summary>
    static int TakeSavedCoins(Visit visit, PayItemRow row)
    {
        var saved = visit.Database.Number(
            "DELETE FROM prepared_payments WHERE account = ?1 AND product = ?2 RETURNING coins", visit.Account.Id, row.ProductId);
        return (int)Math.Max(Math.Min(saved, row.ArgMax), row.ArgMin);
    }

    static List<ServerItem> GoodsOf(PayItemRow row, int savedCoins)
    {
        (ServerItemType Type, int Count)[] amounts =
        [
            (ServerItemType.CashCoin, row.CashCoin + savedCoins),
            (ServerItemType.FreeCoin, row.FreeCoin),
            .. row.GoodsBesideCoins(),
        ];
        return
        [
            .. amounts.Where(each => each.Count > 0).Select(each => ServerItem.NewStackable(each.Type, each.Count)),
            .. row.CostumeKeys().Select(ServerItem.NewCostume),
        ];
    }
}
