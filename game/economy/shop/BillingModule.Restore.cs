using System.Collections;

namespace Varnok;

// The part of the module that delivers what was paid but never granted: at the start, and before visits to the shop.
public partial class BillingModule
{
    const float RESTORE_TIMEOUT = 5, SILENT_RESTORE_TIMEOUT = 2;

    [Managed] Chore? billingRestoreChore;

    /// <summary>Delivers unfinished purchases. Input is allowed when the reply comes. Waits for a restore that already runs.</summary>
    public class RestoreReq : RequestBase
    {
        /// <summary>Whether the player sees every step. Otherwise, dialogs only tell what was restored.</summary>
        public bool ProcessDialog;
    }

    /// <summary>Sent when products were granted later than bought. Whoever sells one of them must save at once that it is bought.</summary>
    public class RestoreFinished : MessageBase
    {
        public List<string> ProductIds = [];
    }

    [RequestHandler]
    IEnumerator Handler(RestoreReq req)
    {
        // The running restore may be waiting for the player, but the sender of this request has blocked input.
        if (billingRestoreChore is { IsExecuting: true }) AllowInput();
        else StartRestore(req.ProcessDialog);
        while (billingRestoreChore is { IsExecuting: true }) yield return null;
        req.Reply();
    }

    void StartRestore(bool showProcessDialog)
    {
        if (billingRestoreChore is { IsExecuting: true }) return;
        billingRestoreChore = Chore.Create(BillingRestore(showProcessDialog));
        billingRestoreChore.OnFinished = _ => AllowInput();
        billingRestoreChore.Execute();
    }

    IEnumerator BillingRestore(bool showProcessDialog)
    {
        if (!IsEnabled()) yield break;
        if (showProcessDialog) yield return Tell(I18N.GetText("dialog_processBillingRestore"));

        InputBlockModule.BlockWaiting();
        var owed = new SyncReportModule.RestoredPayReq();
        yield return WaitFor.Reply(owed);
        if (!owed.Success)
        {
            if (showProcessDialog) yield return Tell($"{I18N.GetText("dialog_billingRestoreFailed")}\nCODE : {owed.Result}");
            yield break;
        }
        if (owed.RestoredProductIds.Count > 0)
        {
            new RestoreFinished { ProductIds = owed.RestoredProductIds }.Dispatch();
            yield return TellOfSuccess(owed.RestoredProductIds);
        }

        InputBlockModule.BlockWaiting();
        var answer = WaitFor.Message<LuskModule.BillingRestoreResult>();
        answer.Expire(showProcessDialog ? RESTORE_TIMEOUT : SILENT_RESTORE_TIMEOUT);
        luskModule.BillingRestore(UserId, owed.RestoredProductIds, showProgressIndicator: true);
        yield return answer;
        if (answer.IsExpired) yield break;
        if (answer.Message.Informations is not { } receipts)
        {
            if (showProcessDialog) yield return Tell(I18N.GetText("dialog_billingRestoreFailed"));
            yield break;
        }

        // If the connection broke before the answer, the next login has brought its goods. If the answer was garbled, the connection is
        // still open, so the goods are fetched here.
        if (unanswered.Ids.Length > 0) yield return WaitFor.Reply(new SyncReportModule.CatchUpReq());
        // The store keeps a payment until it is granted, so what it no longer lists has been delivered.
        foreach (var productId in unanswered.Ids.Except(receipts.Select(receipt => receipt.ProductId))) FinishRestore(productId);
        if (receipts.Count == 0 && showProcessDialog) yield return Tell(I18N.GetText("dialog_billingRestoreNotExists"));
        foreach (var receipt in receipts) yield return HandIn(receipt, showProcessDialog);
    }

    /// <summary>Sends a receipt to the server. If the server refuses it, the store keeps it for the next restore.</summary>
    IEnumerator HandIn(LuskModule.BillingInformation receipt, bool showProcessDialog)
    {
        InputBlockModule.BlockWaiting();
        var wasUnanswered = unanswered.Contains(receipt.ProductId);
        var grant = new SyncReportModule.PayReq { ItemId = receipt.ProductId };
        Attach(receipt, grant);
        yield return WaitFor.Reply(grant);
        if (grant.Success)
        {
            FinishRestore(receipt.ProductId);
            yield return TellOfSuccess([receipt.ProductId]);
        }
        else if (grant.Result == PayReqResult.Duplicated && wasUnanswered) FinishRestore(receipt.ProductId);
        else if (grant.Result == PayReqResult.Duplicated) MarkAnswered(receipt.ProductId);
        else if (showProcessDialog) yield return Tell(I18N.GetText("dialog_billingRestoreFailed"));
    }

    static void FinishRestore(string productId)
    {
        new RestoreFinished { ProductIds = [productId] }.Dispatch();
        MarkAnswered(productId);
    }

    IEnumerator TellOfSuccess(List<string> productIds) =>
        Tell(I18N.GetText("dialog_billingRestoreSuccess") + string.Concat(productIds.Select(LineAbout)));

    string LineAbout(string productId)
    {
        if (FindProductById(productId) is { } product) return "\n" + product.LocalizedDescription;
        return FindPayItemById(productId) is { } row ? "\nCOIN : " + row.TotalCoin : "";
    }

    static IEnumerator Tell(string text)
    {
        AllowInput();
        return BasicDialog.Wait(I18N.GetText("dialog_billingRestore"), text, I18N.GetText("btn_ok"), DialogOptions.AutoCloseChildDialog);
    }
}
