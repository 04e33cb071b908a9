/*
 * Turns a stored look (Info and Cosmetic) and the choices laid over it into what the skeleton
 * shows. The setters and SetCostume only store a choice; Apply makes it visible. It builds a body
 * if needed, then ReadPartData collects the data of the worn parts, Dress writes skins and colours
 * to rigCharacter, and FindRenderers lists what GetBounds measures. The order matters, because
 * Dress uses the appliedCosmetic, specialty and partOverrides that ReadPartData has just filled.
 * IsOverridden and IsIgnoredAnim read the same data, so they don't know of a choice until it is
 * applied.
 */
namespace Varnok;

// The part of a character that dresses it in the chosen costumes and colours.
public partial class CompositeRigCharacter
{
    readonly EnumHashSet<CharacterAnimation.AnimType> ignoredAnims = [];
    readonly EnumDictionary<OverrideType, CharacterOverride> partOverrides = [];
    PartsSpecialty specialty;
    CosmeticInfo? appliedCosmetic;

    /// <summary>The chosen jacket; its type is Unknown when none is chosen. The same goes for pants and cosmetic.</summary>
    public CostumeItem OverrideJacket { get; set; }
    public CostumeItem OverridePants { get; set; }
    public CostumeItem OverrideCosmetic { get; set; }

    /// <summary>
    /// Null leaves the colour to the look: those of body and pupils come from Info, the other four
    /// from the cosmetic in effect.
    /// </summary>
    public ColorPresetItem? OverrideBodyColor { get; set; }
    public ColorPresetItem? OverrideHairColor { get; set; }
    public ColorPresetItem? OverrideEyebrowColor { get; set; }
    public ColorPresetItem? OverrideEyelashesColor { get; set; }
    public ColorPresetItem? OverrideLipsColor { get; set; }
    public ColorPresetItem? OverridePupilColor { get; set; }

    /// <summary>Shows all changes in the current frame. A new skeleton is made only when the type of body has changed.</summary>
    public void Apply()
    {
        // Info must be set by now. The old skeleton has to go first, since a body is built below
        // only while HasBody is false.
        if (appliedBodyType != Info!.BodyType)
        {
            rigCharacter.Cleanup();
            appliedBodyType = Info.BodyType;
        }
        // A failed build hides the character. As appliedBodyType is already set, the next Apply
        // skips the cleanup but tries again while HasBody is false.
        var isShown = appliedBodyType != BodyType.None && (HasBody || BuildBody());
        Tr.SetActive(isShown);
        if (!isShown) return;
        ReadPartData();
        Dress();
        FindRenderers();
    }

    /// <summary>Copies the body of another character with everything that it wears or tries on.</summary>
    public void DressLike(CompositeRigCharacter other)
    {
        // Both characters then share the same RigInfo and CosmeticInfo objects, so a change inside
        // them reaches both, each at its next Apply.
        Info = other.Info;
        Cosmetic = other.Cosmetic;
        OverrideJacket = other.OverrideJacket;
        OverridePants = other.OverridePants;
        OverrideCosmetic = other.OverrideCosmetic;
        OverrideBodyColor = other.OverrideBodyColor;
        OverrideHairColor = other.OverrideHairColor;
        OverrideEyebrowColor = other.OverrideEyebrowColor;
        OverrideEyelashesColor = other.OverrideEyelashesColor;
        OverrideLipsColor = other.OverrideLipsColor;
        OverridePupilColor = other.OverridePupilColor;
        Apply();
    }

    /// <summary>Chooses a costume or colour. Returns false when the item is empty.</summary>
    public bool SetCostume(CostumeItem item)
    {
        switch (item.ItemType)
        {
            case CostumeItemType.Unknown: return false;
            case CostumeItemType.Jacket: OverrideJacket = item; break;
            case CostumeItemType.Pants: OverridePants = item; break;
            case CostumeItemType.Cosmetic: OverrideCosmetic = item; break;
            case CostumeItemType.BodyColor: OverrideBodyColor = Choice(ColorPresetDB.BodyPreset); break;
            case CostumeItemType.HairColor: OverrideHairColor = Choice(ColorPresetDB.HairPreset); break;
            case CostumeItemType.EyebrowColor: OverrideEyebrowColor = Choice(ColorPresetDB.EyebrowPreset); break;
            case CostumeItemType.PupilColor: OverridePupilColor = Choice(ColorPresetDB.PupilPreset); break;
            // Eyelashes and lips have separate presets for female and male bodies. For another
            // body PresetForBody logs an error and gives null, so the earlier colour stays.
            case CostumeItemType.EyelashesColor:
                if (PresetForBody(ColorPresetDB.EyelashesPreset, ColorPresetDB.EyelashesPresetForMale, item) is { } lashes) OverrideEyelashesColor = Choice(lashes);
                break;
            case CostumeItemType.LipsColor:
                if (PresetForBody(ColorPresetDB.LipsPreset, ColorPresetDB.LipsPresetForMale, item) is { } lips) OverrideLipsColor = Choice(lips);
                break;
            default: throw new ArgumentOutOfRangeException(nameof(item), item.ItemType, "No such costume");
        }
        return true;

        ColorPresetItem? Choice(ColorPreset preset)
        {
            // For a colour, CostumeId is the name of a choice in the preset. The first match wins;
            // an unknown name gives null, which drops the earlier choice.
            foreach (var choice in preset.Items)
                if (choice.Name == item.CostumeId)
                    return choice;
            return null;
        }
    }

    public void ClearOverride(CostumeItemType itemType)
    {
        switch (itemType)
        {
            case CostumeItemType.Jacket: OverrideJacket = default; break;
            case CostumeItemType.Pants: OverridePants = default; break;
            case CostumeItemType.Cosmetic: OverrideCosmetic = default; break;
            // Handles colours only; another type, such as Unknown, ends in the exception there.
            default: SetOverrideColor(itemType, null); break;
        }
    }

    /// <summary>Returns the chosen colour; null while the character has its own.</summary>
    public ColorPresetItem? GetOverrideColor(CostumeItemType itemType) => itemType switch
    {
        CostumeItemType.BodyColor => OverrideBodyColor,
        CostumeItemType.HairColor => OverrideHairColor,
        CostumeItemType.EyebrowColor => OverrideEyebrowColor,
        CostumeItemType.EyelashesColor => OverrideEyelashesColor,
        CostumeItemType.LipsColor => OverrideLipsColor,
        CostumeItemType.PupilColor => OverridePupilColor,
        _ => throw new ArgumentOutOfRangeException(nameof(itemType), itemType, "No such colour")
    };

    public void SetOverrideColor(CostumeItemType itemType, ColorPresetItem? color)
    {
        switch (itemType)
        {
            case CostumeItemType.BodyColor: OverrideBodyColor = color; break;
            case CostumeItemType.HairColor: OverrideHairColor = color; break;
            case CostumeItemType.EyebrowColor: OverrideEyebrowColor = color; break;
            case CostumeItemType.EyelashesColor: OverrideEyelashesColor = color; break;
            case CostumeItemType.LipsColor: OverrideLipsColor = color; break;
            case CostumeItemType.PupilColor: OverridePupilColor = color; break;
            default: throw new ArgumentOutOfRangeException(nameof(itemType), itemType, "No such colour");
        }
    }

    public void ClearOverrides()
    {
        // Counts through the enum, so each value from Jacket to PupilColor must be one that
        // ClearOverride accepts; a new type between them without a case would throw here.
        for (var type = CostumeItemType.Jacket; type <= CostumeItemType.PupilColor; type++) ClearOverride(type);
    }

    /// <summary>Whether the worn clothes force a colour of the body, so that the chosen one doesn't show.</summary>
    public bool IsOverridden(CostumeItemType itemType) => itemType == CostumeItemType.BodyColor && partOverrides.ContainsKey(OverrideType.BodyColor);

    /// <summary>Whether the animation must not play, because the worn clothes would look wrong in it.</summary>
    public bool IsIgnoredAnim(CharacterAnimation.AnimType animType) => ignoredAnims.Contains(animType);

    ColorPreset? PresetForBody(ColorPreset female, ColorPreset male, CostumeItem item)
    {
        // Asks Info and not appliedBodyType, so a choice can be made before the first Apply.
        // Without an Info the type is null and ends in the error.
        var bodyType = Info?.BodyType;
        if (bodyType == BodyType.Female) return female;
        if (bodyType == BodyType.Male) return male;
        EngineConsole.Error($"BodyType이 Male 또는 Female인 경우에만 {item.ItemType}를 설정할 수 있습니다. {bodyType}");
        return null;
    }

    bool BuildBody()
    {
        if (!rigCharacter.Setup(appliedBodyType, SkeletonType)) return false;
        rigCharacter.Receiver = this;
        rigCharacter.SetParent(Tr, false);
        // Multiplies, so it may run only once for a skeleton: with a FigureScale of 0.5 a scale of
        // 2 becomes 1, and a second run would make it 0.5.
        rigCharacter.Tr.LocalScale *= FigureScale;
        // The setters of FlipX and SortingOrder only store the value while there is no body, so a
        // new one has to be given them here.
        rigCharacter.FlipX = flipX;
        rigCharacter.Layer = Layer;
        rigCharacter.SortingOrder = sortingOrder;
        rigCharacter.IsActive = true;
        if (Receiver != null)
        {
            // Goes out before Dress has run, so a handler can't count on skins and colours yet.
            transformChangedMsg.Tr = rigCharacter.Tr;
            transformChangedMsg.DispatchTo(Receiver);
        }
        return true;
    }

    void ReadPartData()
    {
        // ReadPart only adds, so without this the data of clothes taken off would stay in force.
        ClearPartData();
        appliedCosmetic = OverrideCosmetic.ItemType == CostumeItemType.Cosmetic ? OverrideCosmetic.GetCosmeticInfo() : Cosmetic;
        var info = Info!;
        ReadPart(info.Head);
        ReadPart(info.Body);
        ReadPart(appliedCosmetic?.Hair);
        ReadPart(info.Eyebrow);
        ReadPart(info.Eye);
        ReadPart(info.Pupil);
        ReadPart(info.Eyelashes);
        ReadPart(info.Nose);
        ReadPart(info.Mouth);
        ReadPart(appliedCosmetic?.Accessory);
        // Only the part in effect is read: with jacket A in Info and B chosen, the animations that
        // A forbids may play unless another worn part forbids them.
        ReadPart(OverrideJacket.ItemType == CostumeItemType.Jacket ? OverrideJacket.CostumeId : info.Jacket);
        ReadPart(OverridePants.ItemType == CostumeItemType.Pants ? OverridePants.CostumeId : info.Pants);
    }

    void ReadPart(string? id)
    {
        if (string.IsNullOrEmpty(id)) return;
        if (GameDB.CharacterPartsTable.Find(id) is not { } row)
        {
            EngineConsole.Error("파츠 정보를 찾을 수 없습니다. " + id);
            return;
        }
        specialty |= row.Specialty;
        foreach (var name in row.IgnoreAnims)
            if (Enum.TryParse<CharacterAnimation.AnimType>(name, out var type)) ignoredAnims.Add(type);
            else EngineConsole.Error($"{id} forbids an animation that does not exist: {name}");
        partOverrides.ParseAndAdd(row.Overrides);
    }

    void ClearPartData()
    {
        ignoredAnims.Clear();
        partOverrides.Clear();
        specialty = PartsSpecialty.None;
    }

    /// <summary>
    /// Goes from the general to the chosen: both ApplyInfo calls overwrite skins and colours, so a
    /// choice must come after them, and a cleared one disappears by itself. The fallback for
    /// eyelashes needs the final BaseColor, so it follows the body colour.
    /// </summary>
    void Dress()
    {
        RigInfoEx.ApplyInfo(rigCharacter, Info);
        RigCharacterCosmeticInfoEx.ApplyInfo(rigCharacter, appliedCosmetic);
        if (OverrideJacket.ItemType == CostumeItemType.Jacket) rigCharacter.JacketSkin = OverrideJacket.GetSourceSkin();
        if (OverridePants.ItemType == CostumeItemType.Pants) rigCharacter.PantsSkin = OverridePants.GetSourceSkin();

        OverrideBodyColor.Apply(0, ref rigCharacter.BaseColor);
        OverrideBodyColor.Apply(1, ref rigCharacter.GradientColor);
        OverridePupilColor.Apply(0, ref rigCharacter.PupilColor);
        OverridePupilColor.Apply(1, ref rigCharacter.PupilColor2);
        OverrideHairColor.Apply(0, ref rigCharacter.HairColor);
        OverrideHairColor.Apply(1, ref rigCharacter.HairColor2);
        OverrideEyebrowColor.Apply(0, ref rigCharacter.EyebrowColor);
        OverrideEyelashesColor.Apply(0, ref rigCharacter.EyelashesColor);
        OverrideLipsColor.Apply(0, ref rigCharacter.LipsColor);

        // rigCharacter keeps this list between calls, so changes from earlier clothes must go
        // first.
        rigCharacter.CharacterOverrides.Clear();
        foreach (var (_, change) in partOverrides) rigCharacter.CharacterOverrides.Add(change);
        // Eyelashes without a colour of their own get the colour of the skin.
        if (rigCharacter.EyelashesColor.a.IsEpsilonRange()) rigCharacter.EyelashesColor = rigCharacter.BaseColor;
        rigCharacter.Apply(specialty);
    }

    void FindRenderers()
    {
        // Only direct children of Tr count. Without a SkeletonAnimation among them the list stays
        // empty and GetBounds returns an empty box.
        renderers.Clear();
        for (var i = 0; i < Tr.ChildCount; i++)
            if (Tr.GetChild(i).GetComponent<SkeletonAnimation>() is { } renderer)
                renderers.Add(renderer);
    }
}
