namespace Varnok;

/// <summary>The town's button for the winter offer. It takes its turn with the special offer and the piggy bank.</summary>
public class ChristmasOfferMenu : LimitedOfferMenu
{
    const string OFFER_ID = "so0005";

    public ChristmasOfferMenu() => TemplateName = "ChristmasOffer";

    public override bool IsDisplayable() => specialOfferModule.GetCurrentLimitedOfferId() == OFFER_ID && specialOfferModule.IsLimitedOfferOnSale;

    public override float GetPriority() => base.GetPriority() - HEAD_START;
}
