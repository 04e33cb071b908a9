/*
 * Binds the regular events' group to its scene objects and fills it with one slot per event;
 * expanding and folding are left to ExpandableMenuEntity.
 */
namespace Varnok;

/// <summary>The town's group of buttons for the regular events.</summary>
public class RegularEventGroupMenu : ExpandableMenuEntity
{
    const string GROUP = "UIRoot/TownMenuCanvas/RegularEventGroup", BUTTON = GROUP + "/ButtonParent/ExpandButton";

    [SceneObject(GROUP)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(BUTTON)] public override Button Button { get; set; } = null!;
    [SceneObject(BUTTON + "/Expanded")] public override RectTransform ExpandedImage { get; set; } = null!;
    [SceneObject(BUTTON + "/Folded")] public override RectTransform FoldedImage { get; set; } = null!;

    public override MenuType MenuType => MenuType.RegularEventGroup;
    public override float ShowX => 75;
    public override float HideX => -125;

    /// <summary>
    /// This order doesn't rank the magic box button: its GetPriority returns 1000 minus the hours
    /// left, so 10 hours give 990 and 48 give 952.
    /// </summary>
    protected override void AddSlotsOnSetup() => AddSlotEntities(
    [
        new NonstopEventMenu(),
        new ButterflyCollectingEventMenu(),
        new TailorClassEventMenu(),
        new CostumeDesignEventMenu(),
        new MagicBoxEventMenu(),
    ]);
}
