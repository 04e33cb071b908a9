namespace Varnok;

/// <summary>The base of the dialogs that offer lives or battery packs for coins. It closes when the game changes its state.</summary>
public abstract class RefillDialog : Dialog
{
    public int GoldPrice { get; private set; }

    /// <summary>Whether the player wants to send lives to neighbours or to request some.</summary>
    public HeartTransfer.Order Order { get; private set; }

    protected static T Show<T>(int goldPrice, DialogOptions options) where T : RefillDialog, new()
    {
        var dialog = new T { GoldPrice = goldPrice, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        SetText("OkButton/GoldValueText", $"{GoldPrice}");
        SetupDialog();
        return true;
    }

    /// <summary>Shows the present count, and the buttons that fit it.</summary>
    protected abstract void SetupDialog();

    protected void CancelWith(HeartTransfer.Order order)
    {
        Order = order;
        CancelByButton(DialogCancelType.Cancel);
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg)
    {
        PurchaseHelper.PlayPaySound(GoldPrice);
        Confirm(DialogConfirmType.Ok);
    }

    [Handler("./CloseButton")] void Handler_CloseButton(InputAssistant.Clicked msg) => CancelWith(HeartTransfer.Order.None);
    [Handler] void Handler(AppStateModule.StateChangeBegin msg) => Close();
}
