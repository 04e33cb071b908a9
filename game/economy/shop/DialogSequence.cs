using System.Collections;

namespace Varnok;

/// <summary>The screens of a purchase for money, one after the other.</summary>
public static partial class DialogSequence
{
    /// <summary>The shop has no rows yet, so the player is only told that coins are lacking.</summary>
    public static IEnumerator PurchaseCoin(bool showCurrent, string? description, DialogOptions dialogOptions, Action? funcOnSuccess,
        Action? funcOnFail, Action? funcOnCancel)
    {
        yield return BasicDialog.Wait(I18N.GetText("dialog_noCoin"), I18N.GetText("btn_ok"), DialogOptions.AutoCloseChildDialog);
        if (funcOnCancel != null) yield return Exitable.Action(funcOnCancel);
    }
}
