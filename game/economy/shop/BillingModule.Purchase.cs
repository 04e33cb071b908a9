using System.Collections;

namespace Varnok;

/// <summary>One purchase: the server is told, the store is paid, the server grants.</summary>
public partial class BillingModule
{
    const double MICROS = 1e6;

    /// <summary>The products whose receipts have gone to the server without an answer that was read.</summary>
    static readonly StashList unanswered = new("UNANSWERED_PAYMENTS");

    [Managed] Chore? purchaseChore;

    public enum ResultType { Success, ItemIdInvalid, NotConnectedToServers, RestoreItemExists, StoreProcessFailed, GameServerCheckFailed }

    /// <summary>Input is free again when the reply comes, unless another purchase is still running.</summary>
    public class PurchaseReq : SuccessRequestBase
    {
        public required PayItemRow PayItem;

        /// <summary>For the piggy bank: the coins in it.</summary>
        public int IntArg1;
        public ResultType ResultType;

        /// <summary>What the server said to the receipt, if it came so far.</summary>
        public PayReqResult ServerResult;
    }

    static bool UsesStore => EnginePlatform.IsPlayer && GameSystem.Config["Variant"] != "Dev";

    [RequestHandler]
    IEnumerator Handler(PurchaseReq req)
    {
        if (purchaseChore is { IsExecuting: true })
        {
            req.ResultType = ResultType.StoreProcessFailed;
            req.ReplyResult(success: false);
            yield break;
        }
        // It stays so if the chore breaks down.
        req.ResultType = ResultType.GameServerCheckFailed;
        purchaseChore = Chore.Create(ProcessBilling(req));
        yield return WaitFor.Chore(purchaseChore);
        AllowInput();
        LogSystem.Info("BillingModule.PurchaseReq: " + req.ResultType);
        req.ReplyResult(req.ResultType == ResultType.Success);
        // After the reply, so that whoever has sold it saves that first.
        if (req.Success) MarkAnswered(req.PayItem.ProductId!);
    }

    IEnumerator ProcessBilling(PurchaseReq req)
    {
        if (req.PayItem.ProductId is not { Length: > 0 } productId)
        {
            req.ResultType = ResultType.ItemIdInvalid;
            yield break;
        }
        if (!SyncReportModule.StoreEnable) yield break;

        InputBlockModule.BlockWaiting();
        var prepare = new SyncReportModule.PreparePayReq { ProductId = productId, IntArg1 = req.IntArg1 };
        yield return WaitFor.Reply(prepare);
        if (!prepare.Success || UsesStore && !IsEnabled())
        {
            req.ResultType = ResultType.NotConnectedToServers;
            yield break;
        }

        var grant = new SyncReportModule.PayReq { ItemId = req.PayItem.Id };
        if (UsesStore)
        {
            var payment = WaitFor.Message<LuskModule.BillingResult>();
            luskModule.BillingPayment(UserId, productId);
            yield return payment;
            if (payment.Message.Information is not { } receipt)
            {
                req.ResultType = ClassifyRefusal(payment.Message.ErrorCode, productId);
                yield break;
            }
            Attach(receipt, grant);
        }
        yield return WaitFor.Reply(grant);
        req.ServerResult = grant.Result;
        if (!grant.Success) yield break;
        req.ResultType = ResultType.Success;
        RecordPurchase(grant.LuskProductInfo);
    }

    /// <summary>The grant may happen and its reply be lost with the process; the next restore learns of that by the mark made here.</summary>
    void Attach(LuskModule.BillingInformation receipt, SyncReportModule.PayReq grant)
    {
        grant.LuskBillingInfo = ToLuskBillingInfo(receipt);
        grant.LuskProductInfo = FindProductById(receipt.ProductId);
        unanswered.Add(receipt.ProductId);
        StorageModule.SaveNow<StashStorage>();
    }

    static void MarkAnswered(string productId)
    {
        unanswered.Remove(productId);
        StorageModule.SaveNow<StashStorage>();
    }

    ResultType ClassifyRefusal(QoErrorCode code, string productId)
    {
        if ((int)code == HvPLuskBillingResult.ALREADY_OWNED) return ResultType.RestoreItemExists;
        if ((int)code != HvPLuskBillingResult.USER_CANCELED && FindProductById(productId) is { } product)
            syncModule.ReportPayFail($"{code}", productId, productId, product.LocalizedPrice!, EnginePlatform.IsForAndroid ? "PlayStore" : "AppStore");
        return ResultType.StoreProcessFailed;
    }

    /// <summary>The first stage after a purchase is made easier.</summary>
    static void RecordPurchase(LuskProductInfo? product)
    {
        BasicStorage.LastBillingTime = TimeModule.Now();
        StorageModule.Save<BasicStorage>();
        if (!UsesStore || EnginePlatform.IsStandalone) return;
        HvAdsModule.TrackingEvent("00_FIRST PURCHASE", isOnceADay: false);
        if (product != null) HvAdsModule.TrackingPurchase(product.ProductId!, product.PriceAmountMicros / MICROS, product.PriceCurrencyCode!);
    }
}
