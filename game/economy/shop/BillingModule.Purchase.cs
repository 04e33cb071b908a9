using System.Collections;

namespace Varnok;

// The part of the module that runs a purchase: tells the server, lets the player pay, and has the server grant it.
public partial class BillingModule
{
    const double MICROS = 1e6;

    /// <summary>The products whose receipts were sent to the server, but whose answers haven't been read.</summary>
    static readonly StashList unanswered = new("UNANSWERED_PAYMENTS");

    [Managed] Chore? purchaseChore;

    public enum ResultType { Success, ItemIdInvalid, NotConnectedToServers, RestoreItemExists, StoreProcessFailed, GameServerCheckFailed }

    /// <summary>Buys a product. Input is allowed again when the reply comes, unless another purchase is still running.</summary>
    public class PurchaseReq : SuccessRequestBase
    {
        public required PayItemRow PayItem;

        /// <summary>The coins in the piggy bank, when that is bought.</summary>
        public int IntArg1;
        public ResultType ResultType;

        /// <summary>The server's answer to the receipt, if it was sent.</summary>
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
        // This remains the result when the chore fails with an error.
        req.ResultType = ResultType.GameServerCheckFailed;
        purchaseChore = Chore.Create(ProcessBilling(req));
        yield return WaitFor.Chore(purchaseChore);
        AllowInput();
        LogSystem.Info("BillingModule.PurchaseReq: " + req.ResultType);
        req.ReplyResult(req.ResultType == ResultType.Success);
        // This comes after the reply, so that whoever sold the product saves that first.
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

    /// <summary>
    /// Adds the receipt to the request, and marks the product as unanswered. If the game ends before the answer comes, the next restore
    /// learns from the mark that the server may have granted the product.
    /// </summary>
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

    /// <summary>Notes the time of the purchase, as the next stage is made easier, and reports it to the attribution service.</summary>
    static void RecordPurchase(LuskProductInfo? product)
    {
        BasicStorage.LastBillingTime = TimeModule.Now();
        StorageModule.Save<BasicStorage>();
        if (!UsesStore || EnginePlatform.IsStandalone) return;
        HvAdsModule.TrackingEvent("00_FIRST PURCHASE", isOnceADay: false);
        if (product != null) HvAdsModule.TrackingPurchase(product.ProductId!, product.PriceAmountMicros / MICROS, product.PriceCurrencyCode!);
    }
}
