/*
 * Shows an offer whose template is chosen at run time, with up to three cards numbered from 0.
 * TemplateOf builds the template path, Show passes it in, and OnSetup fills the cards through the
 * base's ShowProduct, or through ShowGift when the first product is FREE. Each buy button hands
 * its slot's product id to Choose, so a gift is confirmed with "FREE" as its "pid".
 */
using System.Collections;

namespace Varnok;

/// <summary>Sells up to three products of a limited offer, on the template that the offer names.</summary>
public class LimitedOfferDialog : LimitedOfferDialogBase
{
    /// <summary>The id of a first product that costs nothing and gives the offer's event reward.</summary>
    public const string FREE = "FREE";

    string templateName = "";

    public override string TemplateName => templateName;

    /// <summary>
    /// A template name in the arguments wins over the type. With an empty name, a type of "Spring"
    /// would give "UI/SpringOfferDialog".
    /// </summary>
    public static string TemplateOf(SpecialOfferModule.SpecialOfferArgs args) =>
        args.TemplateName.Length > 0 ? $"UI/{args.TemplateName}" : $"UI/{args.Type}OfferDialog";

    public static LimitedOfferDialog Show(SpecialOfferRow offer, string templateName, DialogOptions options) =>
        Show(new LimitedOfferDialog { Offer = offer, templateName = templateName, PopupOpenSound = "PopUpShow02" }, options);

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        if (Offer.ProductId1 == FREE) ShowGift();
        else ShowProduct(slot: 0, Offer.ProductId1, BillingModule.WasEverBought(Offer.ProductId1));
        // The second and third products count as bought by the offer's own record, whereas a paid
        // first product counts as bought if it was ever bought.
        ShowProduct(slot: 1, Offer.ProductId2, specialOfferModule.IsSoldLimitedOfferPid(Offer.ProductId2));
        ShowProduct(slot: 2, Offer.ProductId3, specialOfferModule.IsSoldLimitedOfferPid(Offer.ProductId3));
        return true;
    }

    void ShowGift()
    {
        // A gift takes its goods from the event reward, not from a pay item, so its label is a
        // fixed text instead of a price.
        var reward = EventRewardDB.Get(Args.EventRewardId, eventType: "", Args.EventRewardKind);
        SetText("OkButton0/Text", I18N.GetText("label_free"));
        ShowGoods(slot: 0, reward.ServerItems.ConvertAll(item => (item.Type, item.Count)));
        ShowBought(slot: 0, specialOfferModule.IsSoldLimitedOfferPid(FREE));
    }

    [Handler("./OkButton0")] void Handler_OkButton0(InputAssistant.Clicked msg) => Choose(Offer.ProductId1);
    [Handler("./OkButton1")] void Handler_OkButton1(InputAssistant.Clicked msg) => Choose(Offer.ProductId2);
    [Handler("./OkButton2")] void Handler_OkButton2(InputAssistant.Clicked msg) => Choose(Offer.ProductId3);

    [Handler("./DetailButton")]
    IEnumerator Handler_DetailButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        // Card 0 shows the costumes of the first product, and any other number those of the
        // second. If no view opens, there is nothing to wait for.
        yield return SpecialOfferModule.ShowCostumeView(NumberOf(msg) == 0 ? Offer.ProductId1 : Offer.ProductId2)?.WaitForOpen();
    }
}
