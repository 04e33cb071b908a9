/*
 * Sells one booster, chosen by its index. Show creates the dialog and hands it to DialogModule,
 * OnSetup adds the texts once the base class has accepted the setup, and the OK button runs the
 * inherited Buy routine.
 */
using System.Collections;

namespace Varnok;

/// <summary>Offers a booster for coins, when the player has selected one without having any.</summary>
public class BoosterBuyDialog : BoosterSaleDialog
{
    public override string TemplateName => "UI/BoosterBuyDialog";

    public static BoosterBuyDialog Show(int boosterIndex, DialogOptions options)
    {
        var dialog = new BoosterBuyDialog { BoosterIndex = boosterIndex, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        // The text ids count from 1, so index 0 uses dialog_buyingbooster1.
        SetTextId("TitleFrame/Text", $"dialog_buyingbooster{BoosterIndex + 1}");
        SetTextId("DescText", DescriptionId);
        return true;
    }

    [Handler("./OkButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_OkButton(InputAssistant.Clicked msg) => Buy();
}
