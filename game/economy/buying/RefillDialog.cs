namespace Varnok;

/// <summary>What the dialogs of lives and batteries share: a refill for coins, and a cross. None outlives the app's state.</summary>
public abstract class RefillDialog : Dialog
{
    public int GoldPrice { get; private set; }

    /// <summary>What the player wants of the neighbours.</summary>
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

    /// <summary>Shows the present count and what can be done about it.</summary>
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
