namespace Varnok;

/// <summary>Which costumes are still marked as new.</summary>
public partial class WardrobeModule
{
    public static bool HasSeenCostume(string characterId, CostumeItem costumeItem) =>
        CostumeStorage.SeenCostumes.TryGetValue(characterId, out var seen) && seen.Contains(costumeItem);

    /// <summary>False when it was seen before.</summary>
    public static bool TryAddSeenCostume(string characterId, CostumeItem costumeItem)
    {
        if (!CostumeStorage.SeenCostumes.TryGetValue(characterId, out var seen)) CostumeStorage.SeenCostumes.Add(characterId, seen = []);
        if (!seen.Add(costumeItem)) return false;
        StorageModule.Save<CostumeStorage>();
        return true;
    }

    /// <summary>False while nobody stands in the town.</summary>
    /// <param name="characterViewModule">None: the registered one.</param>
    public bool HasAnyUnseenCostume(string characterId, CharacterViewModule? characterViewModule)
    {
        if ((characterViewModule ?? GameSystem.FindModule<CharacterViewModule>()) == null) return false;
        foreach (var items in GetAllValidCostumes(characterId).Values)
            foreach (var item in items)
                if (!HasSeenCostume(characterId, item) && GetState(item, characterId, withReserved: false, withDefaultCostume: true) is not (CostumeState.Locked or CostumeState.Hidden))
                    return true;
        return false;
    }

    /// <summary>For anybody in the town but the mannequins.</summary>
    public bool HasAnyUnseenCostume()
    {
        if (GameSystem.FindModule<CharacterViewModule>() is not { } view) return false;
        foreach (var character in view.GetCharacters())
            if ((character.Specialty & CharacterSpecialty.Mannequin) == 0 && HasAnyUnseenCostume(character.CharacterId, view))
                return true;
        return false;
    }

    /// <summary>At the start: neither what is owned nor what everybody wears from the beginning is new.</summary>
    public static void CorrectSeenCostumes() => LocalJsonStorage.Correct<CostumeStorage>(() =>
    {
        foreach (var item in CollectCostumes) TryAddSeenCostume(item.CharacterId!, item);
        foreach (var character in GameDB.CharacterTable.Rows)
            foreach (var item in RigDB.GetOrDefault(character.Rig)?.GetDefaultCostumes(character.Id) ?? [])
                TryAddSeenCostume(character.Id, item);
    });
}
