/*
 * Asks the player to confirm buying one tool at a price that the caller passes in, without taking
 * any coins itself. Show sets the tool and the price before DialogModule gets the dialog, because
 * OnSetup reads both. The opening and closing animations lock and unlock the status bar under one
 * shared tag, so they have to stay a pair.
 */
using System.Collections;

namespace Varnok;

/// <summary>Sells a tool during a stage. The player's coins are shown above it, because a stage has no status bar.</summary>
public class ItemBuyDialog : Dialog
{
    const string TAG = nameof(ItemBuyDialog);

    static readonly Dictionary<ItemType, (string TitleId, string DescriptionId, string Image)> tools = new()
    {
        [ItemType.Eraser] = ("dialog_buyingEraser", "booster_desc4", "EraserImage"),
        [ItemType.Scissors] = ("dialog_buyingScissors", "booster_desc5", "ScissorsImage"),
        [ItemType.Hammer] = ("dialog_buyingHammer", "booster_desc6", "HammerImage"),
    };

    public ItemType ItemType { get; private init; }
    public int Price { get; private init; }

    public override string TemplateName => "UI/ItemBuyDialog";

    public static ItemBuyDialog Show(ItemType itemType, int price, DialogOptions options)
    {
        var dialog = new ItemBuyDialog { ItemType = itemType, Price = price, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        // An item type without an entry in the table ends the setup before the base class starts
        // its own.
        if (!tools.TryGetValue(ItemType, out var offered) || !base.OnSetup(parentTr)) return false;
        SetText("TitleFrame/TitleText", I18N.GetText(offered.TitleId));
        SetText("DescText", I18N.GetText(offered.DescriptionId));
        SetText("OkButton/GoldValueText", $"{Price}");
        // Tuples compare by value and the entries differ, so one image stays active: for the
        // hammer, HammerImage is shown and the other two are hidden.
        foreach (var tool in tools.Values) Tr.SetChildActiveByName(tool.Image, tool == offered);
        return true;
    }

    protected override IEnumerator InAnimation()
    {
        PlayerStatus.LockOverDialogs(TAG);
        new PlayerStatus.SetVisibleCall { Tag = TAG, ForcedVisibleStatus = StatusType.Coin, FixCoinToRightPosition = true }.Dispatch();
        return base.InAnimation();
    }

    protected override IEnumerator OutAnimation()
    {
        new PlayerStatus.SetVisibleCall { Tag = TAG }.Dispatch();
        PlayerStatus.Unlock(TAG);
        return base.OutAnimation();
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg)
    {
        // The sound depends on the balance, but the dialog confirms even when coins are short, so
        // the caller has to compare them with the price.
        PurchaseHelper.PlayPaySound(Price);
        Confirm(DialogConfirmType.Ok);
    }

    [Handler("./CancelButton")]
    void Handler_CancelButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);
}
