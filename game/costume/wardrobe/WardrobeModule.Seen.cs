namespace Varnok;

// The part of the wardrobe that knows which costumes the player has seen; all others are marked as new.
public partial class WardrobeModule
{
    public static bool HasSeenCostume(string characterId, CostumeItem costumeItem) =>
        CostumeStorage.SeenCostumes.TryGetValue(characterId, out var seen) && seen.Contains(costumeItem);

    /// <summary>Marks a costume as seen. Returns false when it was marked before.</summary>
    public static bool TryAddSeenCostume(string characterId, CostumeItem costumeItem)
    {
        if (!CostumeStorage.SeenCostumes.TryGetValue(characterId, out var seen)) CostumeStorage.SeenCostumes.Add(characterId, seen = []);
        if (!seen.Add(costumeItem)) return false;
        StorageModule.Save<CostumeStorage>();
        return true;
    }

    /// <summary>Whether the character has a new costume. Always false outside the town.</summary>
    /// <param name="characterViewModule">Null to use the registered module.</param>
    public bool HasAnyUnseenCostume(string characterId, CharacterViewModule? characterViewModule)
    {
        if ((characterViewModule ?? GameSystem.FindModule<CharacterViewModule>()) == null) return false;
        foreach (var items in GetAllValidCostumes(characterId).Values)
            foreach (var item in items)
                if (!HasSeenCostume(characterId, item) && GetState(item, characterId, withReserved: false, withDefaultCostume: true) is not (CostumeState.Locked or CostumeState.Hidden))
                    return true;
        return false;
    }

    /// <summary>Whether any character in the town has a new costume; mannequins don't count.</summary>
    public bool HasAnyUnseenCostume()
    {
        if (GameSystem.FindModule<CharacterViewModule>() is not { } view) return false;
        foreach (var character in view.GetCharacters())
            if ((character.Specialty & CharacterSpecialty.Mannequin) == 0 && HasAnyUnseenCostume(character.CharacterId, view))
                return true;
        return false;
    }

    /// <summary>Marks costumes as seen that are owned or worn from the beginning; called when the game starts.</summary>
    public static void CorrectSeenCostumes() => LocalJsonStorage.Correct<CostumeStorage>(() =>
    {
        foreach (var item in CollectCostumes) TryAddSeenCostume(item.CharacterId!, item);
        foreach (var character in GameDB.CharacterTable.Rows)
            foreach (var item in RigDB.GetOrDefault(character.Rig)?.GetDefaultCostumes(character.Id) ?? [])
                TryAddSeenCostume(character.Id, item);
    });
}
