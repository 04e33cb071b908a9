/*
 * Builds a picture in layers: the slots of the mannequin, then those of the costume, then the
 * colors. OnSetup finds the mannequin's skins once for all later calls of Render, so it must have
 * succeeded before Dress is used. Subclasses supply only the body type, which selects the skins
 * and whether high heels get their own legs.
 */
using static Varnok.CharacterParts;

namespace Varnok;

/// <summary>Draws the costumes of people on parts of a mannequin: the trunk for jackets, the legs for pants, the head for hair.</summary>
public abstract class HumanCostumeThumbnailRenderer : CostumeThumbnailRenderer
{
    /// <summary>
    /// The body code replaces {0}, so the upper part of the female mannequin is "BodySet/BF001".
    /// </summary>
    const string MANNEQUIN_UPPER = "BodySet/B{0}001", MANNEQUIN_LOWER = "BodySet/B{0}002", MANNEQUIN_HEAD = "BodySet/B{0}003";
    const string FEMALE_BODY_CODE = "F", MALE_BODY_CODE = "M";

    static readonly string[] upperSlots = [SPINE, CHEST, NECK, ARM_UPPER_FRONT, ARM_LOWER_FRONT, ARM_UPPER_REAR, ARM_LOWER_REAR];
    static readonly string[] lowerSlots = [SPINE, LEG_UPPER_FRONT, LEG_LOWER_FRONT, FOOT_FRONT, LEG_UPPER_REAR, LEG_LOWER_REAR, FOOT_REAR];
    static readonly string[] headSlots = [HEAD, NECK, CHEST, NOSE];

    readonly List<CharacterOverride> overrides = [];
    Skin? upperSkin, lowerSkin, highHeelsSkin, headSkin;

    protected override bool OnSetup()
    {
        // The base class creates RigSkel, which the lookups below need; without a skeleton for
        // this body the setup ends here.
        if (!base.OnSetup()) return false;
        var code = BodyType == BodyType.Female ? FEMALE_BODY_CODE : MALE_BODY_CODE;
        upperSkin = RigSkel.GetSkin(string.Format(MANNEQUIN_UPPER, code));
        lowerSkin = RigSkel.GetSkin(string.Format(MANNEQUIN_LOWER, code));
        headSkin = RigSkel.GetSkin(string.Format(MANNEQUIN_HEAD, code));
        // The male body reuses its normal legs, so RenderClothes can pick by the HighHeels flag
        // without asking for the body type. This needs lowerSkin to be set already.
        highHeelsSkin = BodyType == BodyType.Female ? RigSkel.GetSkin(ToHighHeelsBodySet(string.Format(MANNEQUIN_LOWER, code))) : lowerSkin;
        return true;
    }

    protected override bool Render(CostumeItem item) => item.ItemType switch
    {
        CostumeItemType.Jacket or CostumeItemType.Pants => RenderClothes(item),
        CostumeItemType.Cosmetic => RenderCosmetic(item),
        _ => Refuse(item)
    };

    bool RenderClothes(CostumeItem item)
    {
        if (item.GetCharacterParts() is not { } part) return false;
        var isJacket = item.ItemType == CostumeItemType.Jacket;
        if (isJacket) SetSlots(upperSlots, upperSkin);
        else SetSlots(lowerSlots, (part.Specialty & PartsSpecialty.HighHeels) != 0 ? highHeelsSkin : lowerSkin);
        // GetGarment also remembers the skin, so that OnCleanup of the base class can release its
        // pictures.
        RigSkel.SetSlots(isJacket ? JACKET : PANTS, GetGarment(part.SourceSkin));
        // Must come before the overrides are applied, because resetting the colors afterwards
        // would undo them.
        RigSkel.SetSlotsToSetupPose(resetColor: true);
        // The list is reused for each costume; without clearing it, the colors of the previous one
        // would be applied again.
        overrides.Clear();
        overrides.ParseAndAdd(part.Overrides);
        overrides.ApplyTo(RigSkel, OverrideType.Colors);
        return true;
    }

    bool RenderCosmetic(CostumeItem item)
    {
        if (FindCosmetic(RigDB.GetRow(item.CharacterId!), item) is not { } cosmetic) return false;
        SetSlots(headSlots, headSkin);
        // Hair, its second color and the cap are separate groups of slots filled from the same
        // skin, so that each can be tinted on its own below, once the colors are reset.
        SetSlots([.. HairSlots, .. HairColor2Slots, .. CapSlots], GetGarment(cosmetic.GetSourceSkin(PartKind.Hair)));
        RigSkel.SetSlots(ACCESSORY, RigSkel.GetSkin(cosmetic.GetSourceSkin(PartKind.Accessory)));
        RigSkel.SetSlotsToSetupPose(resetColor: true);
        Tint(HairSlots, cosmetic.HairColor);
        Tint(HairColor2Slots, cosmetic.HairColor2);
        Tint(CapSlots, cosmetic.CapColor);
        return true;
    }

    void Tint(string[] slots, Color color)
    {
        foreach (var slot in slots) RigSkel.SetColor(slot, color);
    }
}

public class FemaleCostumeThumbnailRenderer : HumanCostumeThumbnailRenderer
{
    public override BodyType BodyType => BodyType.Female;
}

public class MaleCostumeThumbnailRenderer : HumanCostumeThumbnailRenderer
{
    public override BodyType BodyType => BodyType.Male;
}
