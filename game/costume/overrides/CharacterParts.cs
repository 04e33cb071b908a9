namespace Varnok;

/// <summary>The names of the bones and slots that all bodies share, and of the slots that some clothes hide.</summary>
public static class CharacterParts
{
    // The trunk. Skeletons that show "rig" have the same picture in "spine".
    public const string ROOT = "root", PELVIS = "pelvis", PELVIS_CONTROL = "pelvis-control", RIG = "rig", SPINE = "spine",
        CHEST = "chest", NECK = "neck", SHADOW = "shadow";

    // Arms and legs.
    public const string ARM_UPPER_FRONT = "arm-upper-front", ARM_UPPER_FRONT_CONTROL = "arm-upper-front-control",
        ARM_LOWER_FRONT = "arm-lower-front", HAND_FRONT = "hand-front", ARM_UPPER_REAR = "arm-upper-rear",
        ARM_UPPER_REAR_CONTROL = "arm-upper-rear-control", ARM_LOWER_REAR = "arm-lower-rear", HAND_REAR = "hand-rear",
        LEG_UPPER_FRONT = "leg-upper-front", LEG_UPPER_FRONT_CONTROL = "leg-upper-front-control",
        LEG_LOWER_FRONT = "leg-lower-front", FOOT_FRONT = "foot-front", FOOT_FRONT_CONTROL = "foot-front-control",
        LEG_UPPER_REAR = "leg-upper-rear", LEG_UPPER_REAR_CONTROL = "leg-upper-rear-control", LEG_LOWER_REAR = "leg-lower-rear",
        LEG_UPPER_MID_CONTROL = "leg-upper-mid-control", FOOT_REAR = "foot-rear", FOOT_REAR_CONTROL = "foot-rear-control";

    // The face.
    public const string HEAD = "head", HEAD_CONTROL = "head-control", HEAD_SKIN = "head (skin)", CHEEK_SKIN = "cheek (skin)",
        CHEEK_HIGHLIGHT = "cheek (high)", EYE_CONTROL = "eye-control", EYE = "eye", EYEBALL = "eyeball", EYELASHES = "eyelashes",
        PUPIL_FRONT = "pupil-front", PUPIL_FRONT_COLOR2 = "pupil-front (color2)", PUPIL_FRONT_HIGHLIGHT = "pupil-front (high)",
        PUPIL_REAR = "pupil-rear", PUPIL_REAR_COLOR2 = "pupil-rear (color2)", PUPIL_REAR_HIGHLIGHT = "pupil-rear (high)",
        EYEBROW_FRONT = "eyebrow-front", EYEBROW_REAR = "eyebrow-rear", EYEBROW_FRONT_CONTROL = "eyebrow-front-control",
        EYEBROW_REAR_CONTROL = "eyebrow-rear-control", MOUTH = "mouth", MOUTH_CONTROL = "mouth-control", LIPS = "lips",
        LIPS_HIGHLIGHT = "lips (high)", NOSE = "nose", NOSE_SKIN = "nose (skin)", NOSE_HIGHLIGHT = "nose (high)",
        NOSE_CONTROL = "nose-control";

    // Hair and what is worn on it.
    public const string HAIR_BACK = "hair-back", HAIR_REAR = "hair-rear", HAIR_MID = "hair-mid", HAIR_MID2 = "hair-mid2",
        HAIR_MID3 = "hair-mid3", HAIR_FRONT = "hair-front", HAIRBANG_FRONT = "hairbang-front", HAIRBANG_REAR = "hairbang-rear",
        HAIR_BACK_COLOR2 = "hair-back (color2)", HAIR_REAR_COLOR2 = "hair-rear (color2)", HAIR_MID_COLOR2 = "hair-mid (color2)",
        HAIR_MID2_COLOR2 = "hair-mid2 (color2)", HAIR_MID3_COLOR2 = "hair-mid3 (color2)",
        HAIR_FRONT_COLOR2 = "hair-front (color2)", HAIRBANG_FRONT_COLOR2 = "hairbang-front (color2)",
        HAIRBANG_REAR_COLOR2 = "hairbang-rear (color2)", CAP = "cap", CAP_BACK = "cap-back", GLASSES = "glasses",
        EARRING_FRONT = "earring-front", EARRING_REAR = "earring-rear";

    // Categories, which stand in parentheses at the end of a slot's name.
    public const string SKIN = "skin", ACCESSORY = "accessory", JACKET = "jacket", PANTS = "pants";

    // The slot whose shape cuts off a part of the character.
    public const string CLIPPING = "clipping";

    // The slots that a hairstyle fills, grouped by the colour they get.
    public static readonly string[] HairSlots = [HAIR_BACK, HAIR_REAR, HAIR_MID, HAIR_MID2, HAIR_MID3, HAIR_FRONT, HAIRBANG_FRONT, HAIRBANG_REAR];
    public static readonly string[] HairColor2Slots =
    [
        HAIR_BACK_COLOR2, HAIR_REAR_COLOR2, HAIR_MID_COLOR2, HAIR_MID2_COLOR2, HAIR_MID3_COLOR2, HAIR_FRONT_COLOR2,
        HAIRBANG_FRONT_COLOR2, HAIRBANG_REAR_COLOR2
    ];
    public static readonly string[] CapSlots = [CAP, CAP_BACK, GLASSES, EARRING_FRONT, EARRING_REAR];

    // Slots of the pants that a dress hides. Each kind of dress reaches further down than the one before.
    static readonly HashSet<string> onePiece1Ignores = ["rig (pants)", "spine (pants)", "skirt (pants)", "rig-back (pants)", "spine-back (pants)"];
    static readonly HashSet<string> onePiece2Ignores =
    [
        .. onePiece1Ignores, "skirt-upper-mid (pants)", "skirt-upper-front (pants)", "skirt-upper-rear (pants)",
        "skirt-lower-mid (pants)", "skirt-lower-front (pants)", "skirt-lower-rear (pants)"
    ];
    static readonly HashSet<string> onePiece3Ignores = [.. onePiece2Ignores, "leg-upper-front (pants)", "leg-upper-rear (pants)"];
    static readonly HashSet<string> onePiece4Ignores = [.. onePiece3Ignores, "leg-lower-front (pants)", "leg-lower-rear (pants)"];
    static readonly HashSet<string> onePiece5Ignores = [.. onePiece4Ignores, "foot-front (pants)", "foot-rear (pants)"];

    /// <summary>Returns the slots that a dress hides, by its highest flag; null for other clothes.</summary>
    public static HashSet<string>? GetIgnoreSlots(PartsSpecialty specialty) => specialty switch
    {
        >= PartsSpecialty.OnePiece5 => onePiece5Ignores,
        >= PartsSpecialty.OnePiece4 => onePiece4Ignores,
        >= PartsSpecialty.OnePiece3 => onePiece3Ignores,
        >= PartsSpecialty.OnePiece2 => onePiece2Ignores,
        >= PartsSpecialty.OnePiece1 => onePiece1Ignores,
        _ => null
    };

    public static void ApplyIgnoreSlots(RigSkeleton skeleton, PartsSpecialty specialty) => Fill(skeleton.IgnoreSlots, specialty);
    public static void ApplyIgnoreSlots(SkeletonHelper skelHelper, PartsSpecialty specialty) => Fill(skelHelper.IgnoreSlots, specialty);

    /// <summary>Returns the body that stands on its toes, for high heels. Without one, logs an error and returns the given body.</summary>
    public static string ToHighHeelsBodySet(string from)
    {
        switch (from)
        {
            case "BodySet/BF000": return "BodySet/BF004";
            case "BodySet/BF002": return "BodySet/BF005";
            case "BodySet/BF006": return "BodySet/BF007";
        }
        EngineConsole.Error("대응하는 하이힐 바디셋이 없습니다. " + from);
        return from;
    }

    static void Fill(HashSet<string> ignoreSlots, PartsSpecialty specialty)
    {
        ignoreSlots.Clear();
        if (GetIgnoreSlots(specialty) is { } hidden) ignoreSlots.UnionWith(hidden);
    }
}
