using System.Collections;

namespace Varnok;

/// <summary>
/// Leads the player from the dialog of lives or battery packs to a refill, through the coin shop if necessary. It is a chore of its own, so
/// that the status bar is unlocked even when the caller ends early.
/// </summary>
/// <param name="tag">The name under which the status bar is locked.</param>
sealed class RefillFlow(string tag, PurchaseKind refill, Func<bool> isFull, Func<int, DialogOptions, RefillDialog> showDialog) : ChoreBase
{
    const DialogOptions OPTIONS = DialogOptions.AutoCloseChildDialog | DialogOptions.CancelWhenTouchOutside;

    static readonly Vector3 transferPosition = new(0, 50, 0);

    Outcome outcome;

    /// <summary>How it ended. None means that the player went on to the neighbours, or tried to.</summary>
    enum Outcome { None, Bought, Failed, Canceled }

    static AppStateModule.State? AppState => GameSystem.FindModule<AppStateModule>()?.CurrentState;

    public IEnumerator Run(Action? funcOnSuccess, Action? funcOnFail, Action? funcOnCancel)
    {
        yield return this;
        if (outcome == Outcome.Bought) funcOnSuccess?.Invoke();
        else if (outcome == Outcome.Failed) funcOnFail?.Invoke();
        else if (outcome == Outcome.Canceled) funcOnCancel?.Invoke();
    }

    protected override IEnumerator Start()
    {
        var place = AppState;
        var price = CoinPrices.Of(refill);
        while (true)
        {
            PlayerStatus.LockOverDialogs(tag);
            var dialog = showDialog(price, OPTIONS);
            yield return dialog.WaitForClosing();
            if (!dialog.IsConfirmed) yield return Exit.AndContinue(Decline(dialog.Order));
            if (SyncResources.Coin >= price) break;
            yield return PurchaseHelper.OfferCoins();
            if (AppState != place) yield return Exit.AndContinue(Decline(HeartTransfer.Order.None));
        }
        var purchase = PurchaseHelper.WaitForPurchaseReturn(refill, isFull);
        yield return purchase;
        outcome = purchase.Value ? Outcome.Bought : Outcome.Failed;
    }

    protected override void End(Chore chore) => PlayerStatus.Unlock(tag);

    IEnumerator Decline(HeartTransfer.Order order)
    {
        if (order == HeartTransfer.Order.None || GameSystem.FindModule<LuskModule>() is not { IsLogined: true } lusk) outcome = Outcome.Canceled;
        else if (EnginePlatform.IsEditor || lusk.IsSnsConnected(QoSnsType.FaceBook)) HeartTransferDialog.Show(order, transferPosition, OPTIONS);
        else yield return OfferLink(lusk);
    }

    /// <summary>Offers to link the account, because only a linked account has neighbours.</summary>
    IEnumerator OfferLink(LuskModule lusk)
    {
        PlayerStatus.Unlock(tag);
        var (title, content) = (I18N.GetText("dialog_notice"), I18N.GetText("dialog_facebookConnectNeeded"));
        var notice = ClosableDialog.Show(title, content, I18N.GetText("btn_optionFacebookLogin"), DialogOptions.AutoCloseChildDialog);
        yield return notice.WaitForClose();
        var isWanted = notice.IsConfirmed;
        if (isWanted) yield return AccountLinking.Ask(lusk, addAppleLoginType: false);
        if (!isWanted || lusk.IsSnsConnected(QoSnsType.FaceBook)) outcome = Outcome.Canceled;
    }
}
