namespace Varnok;

/// <summary>
/// Which costumes exist for a character, which are owned and which are worn. Every screen that collects or wears a costume goes
/// through here. The data itself lies in <see cref="CostumeStorage"/>.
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

    /// <summary>What was reserved and not carried out is lost.</summary>
    public override void OnUnregistering() => ClearReserves();

    /// <summary>What a character wears; of the type <see cref="CostumeItemType.Unknown"/> for nothing chosen.</summary>
    /// <param name="withReserved">What a running scene has promised counts already.</param>
    /// <param name="withDefault">The character's own clothes in place of nothing.</param>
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

    /// <summary>What a character wears before anybody dresses it. Colours have no default.</summary>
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

    /// <summary>Stands for no costume of that character.</summary>
    public static CostumeItem InvalidCostumeItem(string characterId) => new(CostumeItemType.Unknown, characterId, null);

    /// <summary>Puts a costume on, or takes it off with an item that is none. True when something changed.</summary>
    public bool Set(CostumeItemType itemType, string characterId, CostumeItem costumeItem, bool skipUnknown)
    {
        if (itemType == CostumeItemType.Unknown || skipUnknown && costumeItem.ItemType == CostumeItemType.Unknown) return false;
        var worn = Get(itemType, characterId, withReserved: false, withDefault: false);
        // Items that are none may still name somebody.
        if (worn == costumeItem || worn.ItemType == costumeItem.ItemType && worn.ItemType == CostumeItemType.Unknown) return false;
        WearCostumes.Remove(characterId, itemType);
        if (!string.IsNullOrEmpty(costumeItem.CostumeId)) WearCostumes.Add(characterId, itemType, costumeItem);
        StorageModule.Save<CostumeStorage>();
        return true;
    }

    /// <summary>Without an id it is taken off. Colours are worn by the names of their presets.</summary>
    public bool Set(CostumeItemType itemType, string characterId, string? id) =>
        Set(itemType, characterId, string.IsNullOrEmpty(id) ? InvalidCostumeItem(characterId) : new(itemType, characterId, id), false);

    /// <summary>Dresses a character as the player has chosen, and shows it.</summary>
    public void UpdateCharacterParts(string characterId, CompositeRigCharacter rigCharacter)
    {
        rigCharacter.ClearOverrides();
        // A mannequin may be trying the other body.
        foreach (var type in clothes)
            if (Get(type, characterId, withReserved: true, withDefault: false) is var worn && worn.Fits(rigCharacter.GetBodyType()))
                rigCharacter.SetCostume(worn);
        foreach (var type in colors) rigCharacter.SetCostume(Get(type, characterId, withReserved: true, withDefault: false));
        rigCharacter.Apply();
    }

    /// <summary>The other way round: what the figure shows is worn from now on. True when something changed.</summary>
    public bool ApplyCharacterParts(string characterId, CompositeRigCharacter rigCharacter)
    {
        // Not "||": all nine have to be written.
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

    /// <summary>A mannequin's changes with what the player chose for it.</summary>
    public RigRow? FindRigByCharacterId(string characterId)
    {
        if (CostumeStorage.GetRigId(characterId) is { } rig) return RigDB.GetRow(rig);
        EngineConsole.Error("존재하지 않는 캐릭터 " + characterId);
        return null;
    }
}
