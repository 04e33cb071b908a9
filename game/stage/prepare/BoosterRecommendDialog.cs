/*
 * Offers one booster in two ways, depending on the player's stock. OnSetup decides between buying
 * and using and shows the matching parts of the OK button; the click then either runs the
 * inherited Buy routine or confirms the dialog with Ok.
 */
using System.Collections;

namespace Varnok;

/// <summary>Recommends a booster for the next try after many losses, and sells it to players who have none.</summary>
public class BoosterRecommendDialog : BoosterSaleDialog
{
    /// <summary>
    /// Set once in OnSetup, so that a click does what the button shows.
    /// </summary>
    bool isBuying;

    public override string TemplateName => "UI/BoosterRecommendDialog";

    public static BoosterRecommendDialog Show(int boosterIndex, DialogOptions options)
    {
        var dialog = new BoosterRecommendDialog { BoosterIndex = boosterIndex, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        SetTextId("DescTextDown", DescriptionId);
        // A stock of 0 shows the price, and a stock of 1 or more shows the text for using it.
        isBuying = SyncResources.BoosterIndexToCount(BoosterIndex) < 1;
        Tr.SetChildActiveByPath("OkButton/GoldImage", isBuying);
        Tr.SetChildActiveByPath("OkButton/PriceText", isBuying);
        Tr.SetChildActiveByPath("OkButton/UseText", !isBuying);
        return true;
    }

    [Handler("./OkButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_OkButton(InputAssistant.Clicked msg)
    {
        if (isBuying) yield return Buy();
        else ConfirmByButton(DialogConfirmType.Ok);
    }
}
