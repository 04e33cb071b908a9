/*
 * Binds the group's scene nodes and fills it with the slots for the special offer, the piggy bank,
 * the seasonal offer and the winter offer.
 */
namespace Varnok;

/// <summary>The town's group of buttons for offers with a time limit. It is empty while the store is switched off.</summary>
public class OfferGroupMenu : ExpandableMenuEntity
{
    const string GROUP = "UIRoot/TownMenuCanvas/OfferGroup", BUTTON = GROUP + "/ButtonParent/ExpandButton";

    [SceneObject(GROUP)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(BUTTON)] public override Button Button { get; set; } = null!;
    [SceneObject(BUTTON + "/Expanded")] public override RectTransform ExpandedImage { get; set; } = null!;
    [SceneObject(BUTTON + "/Folded")] public override RectTransform FoldedImage { get; set; } = null!;

    public override MenuType MenuType => MenuType.OfferGroup;
    public override float ShowX => -60;
    public override float HideX => 140;

    protected override void AddSlotsOnSetup()
    {
        if (!SyncReportModule.StoreEnable) return;
        // The template name picks the button's look, while the type must equal that of the current
        // offer for the button to appear. ChristmasOfferMenu needs neither here, as it sets its
        // own template and checks the offer's id.
        var seasonal = new LimitedOfferMenu { TemplateName = "SeasonShop", OfferType = SpecialOfferModule.HALLOWEEN };
        AddSlotEntities(new SpecialOfferMenu(), new PiggyBankMenu(), seasonal, new ChristmasOfferMenu());
    }
}
