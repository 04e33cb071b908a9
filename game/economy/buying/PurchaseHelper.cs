using System.Collections;

namespace Varnok;

/// <summary>
/// Buys for coins at the server's price, and tells the player when that fails. The caller sees to it that the coins suffice, and gives
/// the moves that were bought.
/// </summary>
public static class PurchaseHelper
{
    /// <summary>Yield it; then its value tells whether the player has what was to be bought.</summary>
    /// <param name="isPaid">Asked after the login, which may bring what was paid for before: then nothing is bought.</param>
    public static ChoreReturnEnumerator<bool> WaitForPurchaseReturn(PurchaseKind kind, Func<bool>? isPaid = null) =>
        ChoreReturn.Call(TryPurchaseChore(kind, isPaid));

    /// <inheritdoc cref="WaitForPurchaseReturn"/>
    public static IEnumerator<ChoreReturn<bool>> TryPurchaseChore(PurchaseKind kind, Func<bool>? isPaid = null)
    {
        var purchase = new SyncReportModule.PurchaseReq { Kind = kind };
        // A chore of its own: input is allowed again even if the caller is cancelled.
        yield return ChoreReturn.Control(Chore.Create(Purchase(purchase, isPaid)));
        yield return purchase.Success;
    }

    /// <summary>For a player who wants something and lacks the coins.</summary>
    public static IEnumerator OfferCoins() =>
        DialogSequence.PurchaseCoin(DialogOptions.AutoCloseChildDialog);

    /// <summary>The sound of a button with a price.</summary>
    public static void PlayPaySound(int price) => SoundModule.PlaySound(SyncResources.Coin >= price ? "PayCoin" : "ButtonClick");

    static IEnumerator Purchase(SyncReportModule.PurchaseReq purchase, Func<bool>? isPaid)
    {
        var login = ConnectionModule.WaitForLoginReturn(allowInputIfSuccess: false);
        yield return login;
        if (!login.Value) yield break;
        yield return new InputBlockingChore(Pay(purchase, isPaid), isSeen: true);
        if (purchase.Success) yield break;
        var (title, content) = (I18N.GetText("dialog_buyFail"), I18N.GetText("dialog_buySpecialFail"));
        yield return ClosableDialog.Show(title, content, I18N.GetText("btn_ok"), DialogOptions.AutoCloseChildDialog).WaitForClose();
    }

    static IEnumerator Pay(SyncReportModule.PurchaseReq purchase, Func<bool>? isPaid)
    {
        if (isPaid?.Invoke() == true) purchase.Success = true;
        else yield return WaitFor.Reply(purchase);
    }
}
