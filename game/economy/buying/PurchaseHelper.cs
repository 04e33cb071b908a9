using System.Collections;

namespace Varnok;

/// <summary>
/// Buys things for coins at the server's price, and tells the player when that fails. The caller makes sure that there are enough coins,
/// and itself adds moves that were bought.
/// </summary>
public static class PurchaseHelper
{
    /// <summary>Buys something for coins. Yield the result; then its value tells whether the player has what was to be bought.</summary>
    /// <param name="isPaid">Called after the login, which may bring what was paid before. If it returns true, nothing is bought.</param>
    public static ChoreReturnEnumerator<bool> WaitForPurchaseReturn(PurchaseKind kind, Func<bool>? isPaid = null) =>
        ChoreReturn.Call(TryPurchaseChore(kind, isPaid));

    /// <inheritdoc cref="WaitForPurchaseReturn"/>
    public static IEnumerator<ChoreReturn<bool>> TryPurchaseChore(PurchaseKind kind, Func<bool>? isPaid = null)
    {
        var purchase = new SyncReportModule.PurchaseReq { Kind = kind };
        // This is a chore of its own, so that input is allowed again even if the caller is cancelled.
        yield return ChoreReturn.Control(Chore.Create(Purchase(purchase, isPaid)));
        yield return purchase.Success;
    }

    /// <summary>Offers coins for sale to a player who can't afford something.</summary>
    public static IEnumerator OfferCoins() =>
        DialogSequence.PurchaseCoin(DialogOptions.AutoCloseChildDialog);

    /// <summary>Plays the sound of a button with a price, which tells whether the player can pay it.</summary>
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
