/*
 * Builds one combined skin for a character out of the skins named in the fields, then colours it
 * and places the parts of the face. SetParts only stores a name; Apply reads the fields and does
 * the work on the RigSkeleton. It empties the combined skin, copies attachments into it slot by
 * slot, puts the slots into their normal pose and only then tints them. Apply and ApplyColor need
 * the skeleton that Setup makes, and throw without it.
 */
using static Varnok.CharacterParts;

namespace Varnok;

// The part of a character that sets its skins and colours.
public partial class RigCharacter
{
    /// <summary>
    /// ApplyColor tints this same list with BaseColor, so a slot added here takes both the body's
    /// skin and that colour. SHADOW gets only the skin, in AssignBody.
    /// </summary>
    static readonly string[] bodySlots =
    [
        RIG, CHEST, NECK, ARM_UPPER_FRONT, ARM_LOWER_FRONT, HAND_FRONT, ARM_UPPER_REAR, ARM_LOWER_REAR, HAND_REAR,
        LEG_UPPER_FRONT, LEG_LOWER_FRONT, FOOT_FRONT, LEG_UPPER_REAR, LEG_LOWER_REAR, FOOT_REAR
    ];
    static readonly string[] headSlots = [HEAD, HEAD_SKIN, CHEEK_SKIN, CHEEK_HIGHLIGHT];
    static readonly string[] eyebrowSlots = [EYEBROW_FRONT, EYEBROW_REAR];
    static readonly string[] eyeSlots = [EYE, EYEBALL];
    static readonly string[] pupilSlots =
        [PUPIL_FRONT, PUPIL_FRONT_COLOR2, PUPIL_FRONT_HIGHLIGHT, PUPIL_REAR, PUPIL_REAR_COLOR2, PUPIL_REAR_HIGHLIGHT];
    static readonly string[] noseSlots = [NOSE, NOSE_SKIN, NOSE_HIGHLIGHT];
    static readonly string[] mouthSlots = [MOUTH, LIPS, LIPS_HIGHLIGHT];

    /// <summary>The names of the skins; a part without one isn't shown.</summary>
    public string? HeadSkin, BodySkin, HairSkin, EyebrowSkin, EyeSkin, PupilSkin, EyelashesSkin, NoseSkin, MouthSkin, AccessorySkin, JacketSkin, PantsSkin;

    public Color BaseColor, GradientColor, HairColor, HairColor2, CapColor, EyebrowColor, EyelashesColor, PupilColor, PupilColor2, LipsColor;

    /// <summary>Colours and slots that the worn clothes force on the body.</summary>
    public List<CharacterOverride> CharacterOverrides = [];

    public Vector2 EyeOffset, EyebrowOffset, NoseOffset, MouthOffset;
    /// <summary>
    /// Factors on the normal scale of the bone: (1, 1) keeps the drawn size, while the default (0,
    /// 0) shrinks the part to nothing.
    /// </summary>
    public Vector2 EyebrowScale, NoseScale, MouthScale;

    /// <summary>How far each eyebrow is moved outwards.</summary>
    public float EyebrowGap;

    /// <summary>
    /// Takes one part per call and throws for a value without a case. The name isn't checked here;
    /// an unknown one is logged when Apply looks it up.
    /// </summary>
    public void SetParts(PartKind parts, string? skinName)
    {
        switch (parts)
        {
            case PartKind.Head: HeadSkin = skinName; break;
            case PartKind.Body: BodySkin = skinName; break;
            case PartKind.Hair: HairSkin = skinName; break;
            case PartKind.Accessory: AccessorySkin = skinName; break;
            case PartKind.Eyebrow: EyebrowSkin = skinName; break;
            case PartKind.Eye: EyeSkin = skinName; break;
            case PartKind.Eyelashes: EyelashesSkin = skinName; break;
            case PartKind.Pupil: PupilSkin = skinName; break;
            case PartKind.Nose: NoseSkin = skinName; break;
            case PartKind.Mouth: MouthSkin = skinName; break;
            case PartKind.Jacket: JacketSkin = skinName; break;
            case PartKind.Pants: PantsSkin = skinName; break;
            default: throw new ArgumentOutOfRangeException(nameof(parts), parts, "No such part");
        }
    }

    /// <summary>Puts the whole look together and shows it in the current frame.</summary>
    public void Apply(PartsSpecialty specialty)
    {
        var rig = GetRigSkeleton();
        rig.ClearSkin();
        // ClearSkin empties IgnoreSlots, so this has to follow it, and to precede the parts, as
        // SetSlot and SetSlots skip the slots listed there.
        ApplyIgnoreSlots(rig, specialty);
        // Setting a slot replaces what it held, so where two parts fill the same slot, the later
        // call wins.
        AssignBody(rig, specialty);
        Assign(rig, headSlots, rig.GetSkin(HeadSkin));
        AssignFace(rig);
        if (rig.GetSkin(AccessorySkin) is { } accessory) rig.SetSlots(ACCESSORY, accessory);
        if (rig.GetSkin(JacketSkin) is { } jacket) rig.SetSlots(JACKET, jacket);
        if (rig.GetSkin(PantsSkin) is { } pants) rig.SetSlots(PANTS, pants);
        CharacterOverrides.ApplyTo(rig, OverrideType.Slots);
        // The copied attachments show only from here. Passing true also resets the colours, so
        // tints set before this line would be lost.
        rig.SetSlotsToSetupPose(true);
        ApplyColor();
        CharacterOverrides.ApplyTo(rig, OverrideType.Colors);
        // Its UpdateWorldTransform also carries through the offsets and scales that AssignFace
        // gave the bones.
        ApplyGrowth();
        rig.UpdateNow();
    }

    /// <summary>
    /// Called alone, it paints over the colours from CharacterOverrides, which Apply puts on again
    /// afterwards. Slots that the body lacks are skipped.
    /// </summary>
    public void ApplyColor()
    {
        var rig = GetRigSkeleton();
        Tint(rig, bodySlots, BaseColor);
        rig.SetColor(HEAD, BaseColor);
        rig.SetColor(EYE, BaseColor);
        rig.SetColor(NOSE, BaseColor);
        rig.SetColors(SKIN, GradientColor);
        Tint(rig, HairSlots, HairColor);
        Tint(rig, HairColor2Slots, HairColor2);
        Tint(rig, CapSlots, CapColor);
        Tint(rig, eyebrowSlots, EyebrowColor);
        rig.SetColor(EYELASHES, EyelashesColor);
        rig.SetColor(PUPIL_FRONT, PupilColor);
        rig.SetColor(PUPIL_FRONT_COLOR2, PupilColor2);
        rig.SetColor(PUPIL_REAR, PupilColor);
        rig.SetColor(PUPIL_REAR_COLOR2, PupilColor2);
        rig.SetColor(LIPS, LipsColor);
    }

    static void Assign(RigSkeleton rig, string[] slots, Skin? skin)
    {
        foreach (var slot in slots) rig.SetSlot(slot, skin);
    }

    static void Tint(RigSkeleton rig, string[] slots, Color color)
    {
        foreach (var slot in slots) rig.SetColor(slot, color);
    }

    void AssignBody(RigSkeleton rig, PartsSpecialty specialty)
    {
        if (string.IsNullOrEmpty(BodySkin)) return;
        var skin = rig.GetSkin((specialty & PartsSpecialty.HighHeels) != 0 ? ToHighHeelsBodySet(BodySkin) : BodySkin);
        Assign(rig, bodySlots, skin);
        rig.SetSlots(SKIN, skin);
        rig.SetSlot(SHADOW, skin);
    }

    /// <summary>
    /// A part without a usable skin is skipped along with its bone, which keeps its last offset and
    /// scale. Both count from the normal pose, so repeated calls don't add up.
    /// </summary>
    void AssignFace(RigSkeleton rig)
    {
        if (rig.GetSkin(HairSkin) is { } hair)
        {
            Assign(rig, HairSlots, hair);
            Assign(rig, HairColor2Slots, hair);
            Assign(rig, CapSlots, hair);
        }
        if (rig.GetSkin(EyebrowSkin) is { } eyebrow)
        {
            Assign(rig, eyebrowSlots, eyebrow);
            // With EyebrowOffset.X at 1 and EyebrowGap at 0.2, the front eyebrow moves by 0.8 and
            // the rear by 1.2.
            rig.SetOffset(EYEBROW_FRONT_CONTROL, EyebrowOffset.X - EyebrowGap, EyebrowOffset.Y);
            rig.SetOffset(EYEBROW_REAR_CONTROL, EyebrowOffset.X + EyebrowGap, EyebrowOffset.Y);
            rig.SetScale(EYEBROW_FRONT_CONTROL, EyebrowScale.X, EyebrowScale.Y);
            rig.SetScale(EYEBROW_REAR_CONTROL, EyebrowScale.X, EyebrowScale.Y);
        }
        if (rig.GetSkin(EyeSkin) is { } eye)
        {
            Assign(rig, eyeSlots, eye);
            rig.SetOffset(EYE_CONTROL, EyeOffset.X, EyeOffset.Y);
        }
        if (rig.GetSkin(PupilSkin) is { } pupil) Assign(rig, pupilSlots, pupil);
        if (rig.GetSkin(EyelashesSkin) is { } eyelashes) rig.SetSlot(EYELASHES, eyelashes);
        if (rig.GetSkin(NoseSkin) is { } nose)
        {
            Assign(rig, noseSlots, nose);
            rig.SetOffset(NOSE_CONTROL, NoseOffset.X, NoseOffset.Y);
            rig.SetScale(NOSE_CONTROL, NoseScale.X, NoseScale.Y);
        }
        if (rig.GetSkin(MouthSkin) is { } mouth)
        {
            Assign(rig, mouthSlots, mouth);
            rig.SetOffset(MOUTH_CONTROL, MouthOffset.X, MouthOffset.Y);
            rig.SetScale(MOUTH_CONTROL, MouthScale.X, MouthScale.Y);
        }
    }

    /// <summary>
    /// Leaves the colours, offsets, scales and Growth as they are. The list is emptied in place, so
    /// one assigned from outside is emptied too.
    /// </summary>
    void ClearParts()
    {
        HeadSkin = BodySkin = HairSkin = EyebrowSkin = EyeSkin = PupilSkin = null;
        EyelashesSkin = NoseSkin = MouthSkin = AccessorySkin = JacketSkin = PantsSkin = null;
        CharacterOverrides.Clear();
    }
}
