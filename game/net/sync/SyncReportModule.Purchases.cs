using System.Collections;

namespace Varnok;

// The part of the module for purchases and grants, which only the server can decide. They aren't written to the journal, and balances
// change only with the server's reply. The game sends the requests in this class, which send those of the same names in the protocol.
public partial class SyncReportModule
{
    public class PreparePayReq : SuccessRequestBase
    {
        public string? ProductId;
        public int IntArg1;
    }

    public class PayReq : SuccessRequestBase
    {
        public string? ItemId;
        public LuskBillingInfo? LuskBillingInfo;
        public LuskProductInfo? LuskProductInfo;

        /// <summary>The server's result, also set when the payment failed.</summary>
        public PayReqResult Result;
    }

    /// <summary>Asks the server for purchases that were paid but not delivered. The reply fills both members.</summary>
    public class RestoredPayReq : SuccessRequestBase
    {
        public RestoredPayResult Result;
        public List<string> RestoredProductIds = [];
    }

    /// <summary>Buys something for coins, at the server's price.</summary>
    public class PurchaseReq : SuccessRequestBase
    {
        public PurchaseKind Kind;
    }

    public class PurchaseCostumeReq : SuccessRequestBase
    {
        public List<CostumeItem> Costumes = [];
        public int TotalPrice;
    }

    public class PurchaseBySeasonCoinReq : SuccessRequestBase
    {
        public List<CostumeItem> Costumes = [];
        public int TotalSeasonCoinPrice;
    }

    [RequestHandler]
    IEnumerator Handler(PreparePayReq req) => Ask(req, new Protocol.PreparePayReq { ProductId = req.ProductId, IntArg1 = req.IntArg1 });

    [RequestHandler]
    IEnumerator Handler(PayReq req) =>
        Ask(req, new Protocol.PayReq { ItemId = req.ItemId, LuskBillingInfo = req.LuskBillingInfo, LuskProductInfo = req.LuskProductInfo }, reply =>
        {
            req.Result = reply.Result;
            if (reply.Success) BookPayment(reply.VariedItems, reply.InAppPayInfo);
        });

    [RequestHandler]
    IEnumerator Handler(RestoredPayReq req) => Ask(req, new Protocol.RestoredPayReq(), reply =>
    {
        req.Result = reply.Result;
        if (!reply.Success) return;
        BookPayment(reply.VariedItems, reply.InAppPayInfo);
        req.RestoredProductIds = reply.RestoredProductIds ?? [];
    });

    [RequestHandler]
    IEnumerator Handler(PurchaseReq req) => Ask(req, new Protocol.PurchaseReq { Kind = req.Kind }, reply =>
    {
        if (!reply.Success) return;
        var coinsBefore = Server.Coin;
        BookTotals(reply.TotalItems);
        UserRecord.Increase(UserRecordType.UseCoin, coinsBefore - Server.Coin);
        CountReceived(ServerItem.NewPurchase(req.Kind, 1));
        FillUp(req.Kind);
    });

    [RequestHandler]
    IEnumerator Handler(PurchaseCostumeReq req) =>
        Ask(req, new Protocol.PurchaseCostumeReq { Costumes = req.Costumes, TotalPrice = req.TotalPrice }, reply =>
        {
            if (!reply.Success) return;
            BookTotals(reply.TotalItems);
            UserRecord.Increase(UserRecordType.UseCoin, req.TotalPrice);
        });

    [RequestHandler]
    IEnumerator Handler(PurchaseBySeasonCoinReq req) =>
        Ask(req, new Protocol.PurchaseBySeasonCoinReq { Costumes = req.Costumes, TotalSeasonCoinPrice = req.TotalSeasonCoinPrice }, reply =>
        {
            if (reply.Success) BookTotals(reply.TotalItems);
        });

    [ReplyHandler] void Handler(TakeMailsReq reply) => BookGrant(reply.Success, reply.GainedItems);
    [ReplyHandler] void Handler(FirstDailyRewardReq reply) => BookGrant(reply.Success, reply.GainedItems);
    [ReplyHandler] void Handler(BasicDailyRewardReq reply) => BookGrant(reply.Success, reply.GainedItems);

    /// <summary>Sends a request to the server on behalf of a request of the game, which gets the same result.</summary>
    /// <param name="book">Called with the server's reply, even if it failed.</param>
    static IEnumerator Ask<T>(SuccessRequestBase req, T question, Action<T>? book = null) where T : SuccessRequestBase
    {
        yield return ConnectionModule.AssureLoginOrExit(req);
        yield return WaitFor.Reply(question);
        book?.Invoke(question);
        req.ReplyResult(question.Success);
    }

    void BookTotals(List<ServerItem>? totals) => inventoryModule.ChangeBoth(server => server.Set(totals));

    void BookPayment(List<ServerItem>? items, InAppPayInfo? payInfo)
    {
        BookGrant(isGranted: true, items);
        InAppPayInfo = payInfo ?? InAppPayInfo;
    }

    void BookGrant(bool isGranted, List<ServerItem>? items)
    {
        if (!isGranted) return;
        inventoryModule.ChangeBoth(server => server.Add(items));
        inventoryModule.ReceiveCostumes(items);
        foreach (var item in items ?? [])
            if (item != null && ServerItemTypeUtil.IsTimeLimited(item.Type))
                CountReceived(item);
    }
}
