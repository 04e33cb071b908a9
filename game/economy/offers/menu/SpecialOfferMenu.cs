/*
 * Ties the special offer's button to SpecialOfferModule by messages: a click asks it to open the
 * offer, and its begin and end messages refresh the button's visibility. EndTime feeds the
 * countdown and the order that the base class provides.
 */
namespace Varnok;

/// <summary>The town's button for the special offer. It ends the offer when its time has run out.</summary>
public class SpecialOfferMenu : OfferMenuSlot
{
    const string TEMPLATE = "Town/Menu/SpecialOffer";

    [Injection] readonly SpecialOfferModule specialOfferModule = null!;

    [TemplatePool(TEMPLATE, CANVAS, "SpecialOffer")] public override RectTransform RectTr { get; set; } = null!;
    [TemplatePool(TEMPLATE, CANVAS, "SpecialOffer")] public override Button Button { get; set; } = null!;

    protected override DateTime EndTime => specialOfferModule.SpecialOfferEndTime;

    public override bool IsDisplayable() => specialOfferModule.IsSpecialOfferOnSale;

    protected override void OnLapsed()
    {
        // An offer can also lapse by being bought, so expiry is sent only if the time has passed
        // and an item is still there.
        if (HasRunOut && specialOfferModule.GetSpecialOfferItem() != null) new SpecialOfferModule.SpecialOfferExpired().Dispatch();
    }

    [Handler("TownMenuCanvas/SpecialOffer")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (AcceptClick()) new SpecialOfferModule.OpenSpecialOffer().Dispatch();
    }

    [Handler] void Handler(SpecialOfferModule.SpecialOfferBegin msg) => RefreshVisible();
    [Handler] void Handler(SpecialOfferModule.SpecialOfferEnd msg) => RefreshVisible();
}
