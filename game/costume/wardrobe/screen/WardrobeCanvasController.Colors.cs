namespace Varnok;

// The part of the wardrobe's screen with the tab of colours, which only the main characters have.
public partial class WardrobeCanvasController
{
    /// <summary>The headers and groups in the tab of colours.</summary>
    [Managed] readonly List<EntityBase> customizeTabItems = [];

    readonly ColorSelected colorSelectedMsg = new();
    readonly RunwayCanvasController.SetColorCall setColorCall = new();
    bool isCustomizable;

    /// <summary>Whether worn clothes forced a colour on the skin when the tab was built.</summary>
    bool isSkinCovered;

    /// <summary>Builds the tab of colours for the character as it stands on the runway now.</summary>
    void InitializeCustomizeTab()
    {
        ReleaseCustomizeTab();
        if (!isCustomizable) return;
        var info = Figure.Info!;
        var cosmetic = Figure.OverrideCosmetic.ItemType == CostumeItemType.Cosmetic ? Figure.OverrideCosmetic.GetCosmeticInfo() : Figure.Cosmetic;
        var isMale = info.BodyType == BodyType.Male;
        isSkinCovered = Figure.IsOverridden(CostumeItemType.BodyColor);

        AddColorSet("category_body", CostumeItemType.BodyColor, ColorPresetDB.BodyPreset, [info.BaseColor, info.GradientColor]);
        AddColorSet("category_hair", CostumeItemType.HairColor, ColorPresetDB.HairPreset, OfHair(hair => [hair.HairColor, hair.HairColor2]));
        AddColorSet("category_eyebrow", CostumeItemType.EyebrowColor, ColorPresetDB.EyebrowPreset, OfHair(hair => [hair.EyebrowColor]));
        if (Figure.IsHumanType())
        {
            var lashes = isMale ? ColorPresetDB.EyelashesPresetForMale : ColorPresetDB.EyelashesPreset;
            var lips = isMale ? ColorPresetDB.LipsPresetForMale : ColorPresetDB.LipsPreset;
            AddColorSet("category_eyelashes", CostumeItemType.EyelashesColor, lashes, OfHair(hair => [hair.EyelashesColor]));
            AddColorSet("category_lips", CostumeItemType.LipsColor, lips, OfHair(hair => [hair.LipsColor]));
        }
        AddColorSet("category_pupil", CostumeItemType.PupilColor, ColorPresetDB.PupilPreset, [info.PupilColor, info.PupilColor2]);

        Color[]? OfHair(Func<CosmeticInfo, Color[]> read) => cosmetic == null ? null : read(cosmetic);
    }

    void ReleaseCustomizeTab()
    {
        foreach (var view in customizeTabItems) view.Cleanup();
        customizeTabItems.Clear();
    }

    /// <param name="name">The name of the icon, which is also the id of the title.</param>
    void AddColorSet(string name, CostumeItemType slot, ColorPreset preset, Color[]? defaultColor)
    {
        if (preset.Items.Count == 0) return;
        var header = new CustomizeCategoryView();
        header.Setup(customizeTab.Content, "UI/Icons/" + name, name);
        var group = new CustomizeColorGroupView();
        group.Setup(customizeTab.Content, slot, Figure.IsOverridden(slot));
        group.Fill(preset, defaultColor);
        customizeTabItems.AddRange([header, group]);

        colorSelectedMsg.ItemType = slot;
        colorSelectedMsg.PresetName = Figure.GetOverrideColor(slot)?.Name;
        colorSelectedMsg.Dispatch();
    }

    [Handler]
    void Handler(CustomizeColorGroupView.Selected msg)
    {
        setColorCall.ItemType = msg.ItemType;
        setColorCall.PresetItem = msg.PresetItem;
        if (targetCharacter != null) setColorCall.Dispatch();
    }
}
