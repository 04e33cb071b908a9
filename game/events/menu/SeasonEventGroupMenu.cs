/*
 * Binds the season group to its scene objects and gives it two slots, with its own rule for when
 * it may expand.
 */
namespace Varnok;

/// <summary>The town's group of buttons for the season shop and the special costume.</summary>
public class SeasonEventGroupMenu : ExpandableMenuEntity
{
    const string GROUP = "UIRoot/TownMenuCanvas/SeasonEventGroup", BUTTON = GROUP + "/ButtonParent/ExpandButton";

    [SceneObject(GROUP)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(BUTTON)] public override Button Button { get; set; } = null!;
    [SceneObject(BUTTON + "/Expanded")] public override RectTransform ExpandedImage { get; set; } = null!;
    [SceneObject(BUTTON + "/Folded")] public override RectTransform FoldedImage { get; set; } = null!;

    public override MenuType MenuType => MenuType.SeasonEventGroup;
    /// <summary>
    /// The hidden position lies 200 units to the right of the shown one, whereas
    /// RegularEventGroupMenu hides to the left.
    /// </summary>
    public override float ShowX => -60;
    public override float HideX => 140;

    protected override void AddSlotsOnSetup() => AddSlotEntities(new LimitedCostumeMenu(), new SpecialCostumeEventMenu());

    /// <summary>
    /// Keeps the group from expanding while LimitedCostumeMenu reports that it is pointed at.
    /// </summary>
    protected override bool IsExpandable() => !LimitedCostumeMenu.IsPointedAt();
}
