namespace Varnok;

/// <summary>The town's button for the winter offer. It comes after other limited offers in its group, by its remaining time.</summary>
public class ChristmasOfferMenu : LimitedOfferMenu
{
    const string OFFER_ID = "so0005";

    public ChristmasOfferMenu() => TemplateName = "ChristmasOffer";

    public override bool IsDisplayable() => specialOfferModule.GetCurrentLimitedOfferId() == OFFER_ID && specialOfferModule.IsLimitedOfferOnSale;

    public override float GetPriority() => base.GetPriority() - HEAD_START;
}
