/*
 * Maps the kinds Hair and Accessory to the fields of a CosmeticInfo and copies such a look to a
 * RigCharacter. Access by kind goes through Part, which returns a reference to the field, so one
 * switch serves both reading and writing. CompositeRigCharacter.Dress calls ApplyInfo after the
 * one in RigInfoEx and then lays the chosen colours over the result.
 */
namespace Varnok;

/// <summary>Reads and sets the hair and accessory of a look, with their colours.</summary>
public static class RigCharacterCosmeticInfoEx
{
    public static bool IsAppliable(PartKind partKind) => partKind is PartKind.Hair or PartKind.Accessory;
    public static string? GetSkin(this CosmeticInfo info, PartKind partKind) => Part(info, partKind);
    public static void SetSkin(this CosmeticInfo info, PartKind partKind, string? id) => Part(info, partKind) = id;
    public static string? GetSourceSkin(this CosmeticInfo? info, PartKind partKind) => info == null ? null : PartsEx.GetSourceSkin(Part(info, partKind));

    /// <summary>Gives a character this hair and accessory; without an info it becomes bald and all these colours white.</summary>
    public static void ApplyInfo(RigCharacter character, CosmeticInfo? info)
    {
        // The skins are looked up by id in GameDB, so without it the character keeps the hair,
        // accessory and colours that it had.
        if (!GameDB.IsInitialized)
        {
            EngineConsole.Error("GameDB not initialized.");
            return;
        }
        character.SetParts(PartKind.Hair, info.GetSourceSkin(PartKind.Hair));
        character.SetParts(PartKind.Accessory, info.GetSourceSkin(PartKind.Accessory));
        if (info == null) Reset(info = new());
        (character.HairColor, character.HairColor2, character.CapColor) = (info.HairColor, info.HairColor2, info.CapColor);
        (character.EyebrowColor, character.EyelashesColor, character.LipsColor) = (info.EyebrowColor, info.EyelashesColor, info.LipsColor);
    }

    public static void Reset(this CosmeticInfo info)
    {
        info.Id = info.Hair = info.Accessory = "";
        info.HairColor = info.HairColor2 = info.CapColor = info.EyebrowColor = info.EyelashesColor = info.LipsColor = Color.White;
    }

    /// <summary>
    /// Accepts the same kinds as IsAppliable and throws for others, so a new kind must be added to
    /// both.
    /// </summary>
    static ref string? Part(CosmeticInfo info, PartKind partKind)
    {
        switch (partKind)
        {
            case PartKind.Hair: return ref info.Hair;
            case PartKind.Accessory: return ref info.Accessory;
            default: throw new ArgumentOutOfRangeException(nameof(partKind), partKind, "Not a part of a hair style");
        }
    }
}
