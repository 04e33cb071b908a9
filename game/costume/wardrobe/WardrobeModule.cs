namespace Varnok;

/// <summary>
/// Knows which costumes exist for a character, which the player owns and which are worn. All screens collect and change costumes
/// through it. The data itself is in <see cref="CostumeStorage"/>.
/// </summary>
public partial class WardrobeModule : Module
{
    static readonly CostumeItemType[] clothes = [CostumeItemType.Jacket, CostumeItemType.Pants, CostumeItemType.Cosmetic];
    static readonly CostumeItemType[] colors =
    [
        CostumeItemType.BodyColor, CostumeItemType.HairColor, CostumeItemType.EyebrowColor, CostumeItemType.EyelashesColor,
        CostumeItemType.LipsColor, CostumeItemType.PupilColor
    ];

    [Injection] readonly SyncReportModule syncModule = null!;
    [Injection] readonly StageProgressModule stageProgressModule = null!;

    public static Dictionary<string, CostumeItemType, CostumeItem> WearCostumes => CostumeStorage.WearCostumes;
    public static HashSet<CostumeItem> CollectCostumes => CostumeStorage.CollectCostumes;

    public override void OnRegistered()
    {
        if (!CostumeTimeline.IsInitialized) CostumeTimeline.Load();
    }

    /// <summary>Forgets the reserved costumes that weren't given yet.</summary>
    public override void OnUnregistering() => ClearReserves();

    /// <summary>Returns what a character wears; an item of type <see cref="CostumeItemType.Unknown"/> when nothing was chosen.</summary>
    /// <param name="withReserved">Also counts costumes that the running scene has reserved.</param>
    /// <param name="withDefault">Returns the character's own clothes when nothing was chosen.</param>
    public CostumeItem Get(CostumeItemType itemType, string characterId, bool withReserved, bool withDefault)
    {
        if (withReserved && FindReservedChange(itemType, characterId) is { } reserved) return reserved;
        if (WearCostumes.TryGetValue(characterId, itemType, out var worn)) return worn;
        return withDefault ? GetDefault(itemType, characterId) : InvalidCostumeItem(characterId);
    }

    public CostumeItem GetOrDefault(CostumeItemType itemType, string characterId)
    {
        var worn = Get(itemType, characterId, withReserved: true, withDefault: false);
        return worn.ItemType == itemType ? worn : GetDefault(itemType, characterId);
    }

    /// <summary>Returns what a character wears at first; colours have no such default.</summary>
    public CostumeItem GetDefault(CostumeItemType itemType, string characterId)
    {
        if (FindRigByCharacterId(characterId) is not { } rig) return InvalidCostumeItem(characterId);
        var id = itemType switch
        {
            CostumeItemType.Jacket => rig.Info.Jacket,
            CostumeItemType.Pants => rig.Info.Pants,
            CostumeItemType.Cosmetic => rig.Cosmetics.FirstOrDefault()?.Id,
            > CostumeItemType.Cosmetic and <= CostumeItemType.PupilColor => null,
            _ => throw new ArgumentOutOfRangeException(nameof(itemType), itemType, "No such costume")
        };
        return string.IsNullOrEmpty(id) ? InvalidCostumeItem(characterId) : new(itemType, characterId, id);
    }

    /// <summary>Returns an empty item for the character, which means no costume.</summary>
    public static CostumeItem InvalidCostumeItem(string characterId) => new(CostumeItemType.Unknown, characterId, null);

    /// <summary>Lets a character wear a costume; an empty item takes off the old one. Returns false when nothing changed.</summary>
    public bool Set(CostumeItemType itemType, string characterId, CostumeItem costumeItem, bool skipUnknown)
    {
        if (itemType == CostumeItemType.Unknown || skipUnknown && costumeItem.ItemType == CostumeItemType.Unknown) return false;
        var worn = Get(itemType, characterId, withReserved: false, withDefault: false);
        // Empty items count as equal even when they name different characters.
        if (worn == costumeItem || worn.ItemType == costumeItem.ItemType && worn.ItemType == CostumeItemType.Unknown) return false;
        WearCostumes.Remove(characterId, itemType);
        if (!string.IsNullOrEmpty(costumeItem.CostumeId)) WearCostumes.Add(characterId, itemType, costumeItem);
        StorageModule.Save<CostumeStorage>();
        return true;
    }

    /// <summary>Lets a character wear the costume with this id, or the colour with this name; without one, takes off the old one.</summary>
    public bool Set(CostumeItemType itemType, string characterId, string? id) =>
        Set(itemType, characterId, string.IsNullOrEmpty(id) ? InvalidCostumeItem(characterId) : new(itemType, characterId, id), false);

    /// <summary>Dresses a figure in what the player has chosen for a character, and shows it.</summary>
    public void UpdateCharacterParts(string characterId, CompositeRigCharacter rigCharacter)
    {
        rigCharacter.ClearOverrides();
        // A mannequin may be trying on the other body, which these clothes don't fit.
        foreach (var type in clothes)
            if (Get(type, characterId, withReserved: true, withDefault: false) is var worn && worn.Fits(rigCharacter.GetBodyType()))
                rigCharacter.SetCostume(worn);
        foreach (var type in colors) rigCharacter.SetCostume(Get(type, characterId, withReserved: true, withDefault: false));
        rigCharacter.Apply();
    }

    /// <summary>Lets a character wear what the figure shows. Returns false when nothing changed.</summary>
    public bool ApplyCharacterParts(string characterId, CompositeRigCharacter rigCharacter)
    {
        // "||" would stop at the first change, but all nine must be written.
        return Set(CostumeItemType.Jacket, characterId, rigCharacter.OverrideJacket, false)
            | Set(CostumeItemType.Pants, characterId, rigCharacter.OverridePants, false)
            | Set(CostumeItemType.Cosmetic, characterId, rigCharacter.OverrideCosmetic, false)
            | Set(CostumeItemType.BodyColor, characterId, rigCharacter.OverrideBodyColor.GetNameIfNotNull())
            | Set(CostumeItemType.HairColor, characterId, rigCharacter.OverrideHairColor.GetNameIfNotNull())
            | Set(CostumeItemType.EyebrowColor, characterId, rigCharacter.OverrideEyebrowColor.GetNameIfNotNull())
            | Set(CostumeItemType.EyelashesColor, characterId, rigCharacter.OverrideEyelashesColor.GetNameIfNotNull())
            | Set(CostumeItemType.LipsColor, characterId, rigCharacter.OverrideLipsColor.GetNameIfNotNull())
            | Set(CostumeItemType.PupilColor, characterId, rigCharacter.OverridePupilColor.GetNameIfNotNull());
    }

    /// <summary>Finds the base look of a character, which the player can change for mannequins.</summary>
    public RigRow? FindRigByCharacterId(string characterId)
    {
        if (CostumeStorage.GetRigId(characterId) is { } rig) return RigDB.GetRow(rig);
        EngineConsole.Error("존재하지 않는 캐릭터 " + characterId);
        return null;
    }
}
