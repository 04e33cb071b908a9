/*
 * Connects the kinds of parts to the fields of a RigInfo and copies a whole base look to a
 * RigCharacter. The array of kinds drives the loops in ApplyInfo and Reset, while Part finds the
 * field for one kind and returns a reference to it, for reading and writing alike.
 * CompositeRigCharacter.Dress calls ApplyInfo first, so that the cosmetic and the chosen clothes
 * and colours can replace its values.
 */
namespace Varnok;

/// <summary>Reads and sets the parts of a base look by their kinds. Hair and accessory belong to <see cref="CosmeticInfo"/>.</summary>
public static class RigInfoEx
{
    /// <summary>
    /// Each kind here needs a case in Part, or the loops throw. A kind that is only in Part would
    /// be neither applied nor reset.
    /// </summary>
    static readonly PartKind[] kinds =
    [
        PartKind.Head, PartKind.Body, PartKind.Eyebrow, PartKind.Eye, PartKind.Eyelashes, PartKind.Pupil, PartKind.Nose, PartKind.Mouth,
        PartKind.Jacket, PartKind.Pants
    ];

    public static bool IsAppliable(PartKind partKind) => Array.IndexOf(kinds, partKind) >= 0;
    public static string? GetSkin(this RigInfo info, PartKind partKind) => Part(info, partKind);
    public static void SetSkin(this RigInfo info, PartKind partKind, string? id) => Part(info, partKind) = id;
    public static string? GetSourceSkin(this RigInfo? info, PartKind partKind) => info == null ? null : PartsEx.GetSourceSkin(Part(info, partKind));

    /// <summary>Gives a character this base look; without an info it has no parts and white colours.</summary>
    public static void ApplyInfo(RigCharacter character, RigInfo? info)
    {
        // Passes null for a missing part instead of skipping it, so that a part of the earlier
        // look doesn't stay on.
        foreach (var kind in kinds) character.SetParts(kind, info.GetSourceSkin(kind));
        // Fills a new object with neutral values, so the copying below needs no case for null.
        if (info == null) Reset(info = new());
        (character.BaseColor, character.GradientColor) = (info.BaseColor, info.GradientColor);
        (character.PupilColor, character.PupilColor2) = (info.PupilColor, info.PupilColor2);
        (character.EyeOffset, character.EyebrowOffset) = (info.EyeOffset, info.EyebrowOffset);
        (character.NoseOffset, character.MouthOffset) = (info.NoseOffset, info.MouthOffset);
        (character.EyebrowScale, character.NoseScale, character.MouthScale) = (info.EyebrowScale, info.NoseScale, info.MouthScale);
        (character.EyebrowGap, character.Growth) = (info.EyebrowGap, info.Growth);
    }

    /// <summary>Clears the look except for the type of body.</summary>
    public static void Reset(this RigInfo info)
    {
        foreach (var kind in kinds) info.SetSkin(kind, "");
        info.BaseColor = info.GradientColor = info.PupilColor = info.PupilColor2 = Color.White;
        info.EyeOffset = info.EyebrowOffset = info.NoseOffset = info.MouthOffset = Vector2.Zero;
        // The neutral scale is one and not zero; Growth likewise goes back to 1, but EyebrowGap to
        // 0.
        info.EyebrowScale = info.NoseScale = info.MouthScale = Vector2.One;
        (info.EyebrowGap, info.Growth) = (0, 1);
    }

    static ref string? Part(RigInfo info, PartKind partKind)
    {
        switch (partKind)
        {
            case PartKind.Head: return ref info.Head;
            case PartKind.Body: return ref info.Body;
            case PartKind.Eyebrow: return ref info.Eyebrow;
            case PartKind.Eye: return ref info.Eye;
            case PartKind.Eyelashes: return ref info.Eyelashes;
            case PartKind.Pupil: return ref info.Pupil;
            case PartKind.Nose: return ref info.Nose;
            case PartKind.Mouth: return ref info.Mouth;
            case PartKind.Jacket: return ref info.Jacket;
            case PartKind.Pants: return ref info.Pants;
            default: throw new ArgumentOutOfRangeException(nameof(partKind), partKind, "Not a part of the base look");
        }
    }
}
