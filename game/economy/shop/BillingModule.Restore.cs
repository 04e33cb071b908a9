using System.Collections;

namespace Varnok;

/// <summary>Finishes what was paid and never granted: at the start, and before every visit to the shop.</summary>
public partial class BillingModule
{
    const float RESTORE_TIMEOUT = 5, SILENT_RESTORE_TIMEOUT = 2;

    [Managed] Chore? billingRestoreChore;

    /// <summary>Input is free when the reply comes. While a restore is running, this waits for that one.</summary>
    public class RestoreReq : RequestBase
    {
        /// <summary>Without it the player hears only of what was restored.</summary>
        public bool ProcessDialog;
    }

    /// <summary>These products are granted, but no purchase has told of it. Whoever sells one saves at once that it is bought.</summary>
    public class RestoreFinished : MessageBase
    {
        public List<string> ProductIds = [];
    }

    [RequestHandler]
    IEnumerator Handler(RestoreReq req)
    {
        // The running one may be waiting for the player, and the asker has blocked input.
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

        // What was in the unread reply comes by itself; this is only for one that came garbled, since the link is still open then.
        if (unanswered.Ids.Length > 0) yield return WaitFor.Reply(new SyncReportModule.CatchUpReq());
        // The store forgets a payment only when it is granted.
        foreach (var productId in unanswered.Ids.Except(receipts.Select(receipt => receipt.ProductId))) FinishRestore(productId);
        if (receipts.Count == 0 && showProcessDialog) yield return Tell(I18N.GetText("dialog_billingRestoreNotExists"));
        foreach (var receipt in receipts) yield return HandIn(receipt, showProcessDialog);
    }

    /// <summary>A receipt that the server refuses stays with the store, for the next time.</summary>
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
