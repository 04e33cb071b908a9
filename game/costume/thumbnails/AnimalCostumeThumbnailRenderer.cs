/*
 * Fills the skeleton that Dress has cleared: first the body slots that a subclass names, then the
 * slots of the costume. A jacket's own skin also supplies the body, while a cosmetic is shown on
 * the body from the rig's head skin. When Render returns false, CostumeThumbnailModule draws no
 * picture.
 */
using static Varnok.CharacterParts;

namespace Varnok;

/// <summary>Draws the costumes of animals, on parts of the animal itself as there is no mannequin. Animals wear no pants.</summary>
public abstract class AnimalCostumeThumbnailRenderer(BodyType bodyType, params string[] bodySlots) : CostumeThumbnailRenderer
{
    public override BodyType BodyType => bodyType;

    protected override bool Render(CostumeItem item)
    {
        var isDressed = item.ItemType switch
        {
            CostumeItemType.Jacket => PutOnJacket(item),
            CostumeItemType.Cosmetic => PutOnCosmetic(item),
            _ => Refuse(item)
        };
        RigSkel.SetSlotsToSetupPose(resetColor: true);
        return isDressed;
    }

    bool PutOnJacket(CostumeItem item)
    {
        // Leaves before any slot is set when the skeleton has no such skin.
        if (RigSkel.GetSkin(item.GetSourceSkin()) is not { } skin) return false;
        SetSlots(bodySlots, skin);
        RigSkel.SetSlots(JACKET, skin);
        return true;
    }

    bool PutOnCosmetic(CostumeItem item)
    {
        var rig = RigDB.GetRow(GameDB.CharacterTable.IdMap[item.CharacterId!].Rig);
        if (FindCosmetic(rig, item) is not { } cosmetic) return false;
        SetSlots(bodySlots, RigSkel.GetSkin(rig.Info.GetSourceSkin(PartKind.Head)));
        RigSkel.SetSlot(CAP, RigSkel.GetSkin(cosmetic.GetSourceSkin(PartKind.Hair)));
        RigSkel.SetSlots(ACCESSORY, RigSkel.GetSkin(cosmetic.GetSourceSkin(PartKind.Accessory)));
        return true;
    }
}

/// <summary>
/// CostumeThumbnailModule creates these renderers and keys them by BodyType, so a new one must be
/// listed there and have a type of its own, as a duplicate key would throw.
/// </summary>
public class Dog01CostumeThumbnailRenderer() : AnimalCostumeThumbnailRenderer(BodyType.Dog01, HEAD, SPINE, LEG_UPPER_REAR);
public class Dog02CostumeThumbnailRenderer() : AnimalCostumeThumbnailRenderer(BodyType.Dog02, HEAD, SPINE, LEG_UPPER_REAR);
public class Cat01CostumeThumbnailRenderer() : AnimalCostumeThumbnailRenderer(BodyType.Cat01, HEAD, SPINE);
