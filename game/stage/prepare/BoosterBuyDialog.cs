using System.Collections;

namespace Varnok;

/// <summary>Sells a booster of which the player has none.</summary>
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
        SetText("TitleFrame/Text", I18N.GetText($"dialog_buyingbooster{BoosterIndex + 1}"));
        SetText("DescText", Description);
        return true;
    }

    [Handler("./OkButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_OkButton(InputAssistant.Clicked msg) => Buy();
}
