namespace Varnok.Model;

/// <summary>The wardrobe's save file: what everybody wears, what the player owns and has seen, and the unlocked mannequins.</summary>
public partial class CostumeStorage : LocalJsonStorage
{
    const string LOCKED_RIG = "MannequinLocked";

    public static readonly Dictionary<string, CostumeItemType, CostumeItem> WearCostumes = new();
    public static readonly HashSet<CostumeItem> CollectCostumes = [];
    /// <summary>The costumes that the player has seen, by character. All others are marked as new.</summary>
    public static readonly Dictionary<string, HashSet<CostumeItem>> SeenCostumes = [];
    public static readonly Dictionary<string, MannequinInfo> Mannequins = [];
    /// <summary>The rigs chosen in an open dialog, by mannequin. Only <see cref="ApplyMannequinOverrides"/> saves them.</summary>
    public static readonly Dictionary<string, string> OverrideMannequinRig = [];

    public CostumeStorage() => UseIndentedFormat = true;

    public override string SavePath => "CustomizeStorage.json";
    public override bool IOSBackupFlag => false;

    /// <summary>Returns the rig with which a character is drawn; null for an unknown character.</summary>
    public static string? GetRigId(string characterId, bool withoutOverride = false)
    {
        if (!withoutOverride && OverrideMannequinRig.TryGetValue(characterId, out var chosen)) return chosen;
        var row = GameDB.CharacterTable.Find(characterId);
        if (row == null || (row.Specialty & CharacterSpecialty.Mannequin) == 0) return row?.Rig;
        return Mannequins.TryGetValue(characterId, out var mannequin) ? mannequin.Rig : LOCKED_RIG;
    }

    public static bool GetMannequinFlipX(string characterId) => Mannequins.GetValueOrDefault(characterId) is { FlipX: true };

    public static void ApplyMannequinOverrides()
    {
        if (OverrideMannequinRig.Count == 0) return;
        foreach (var (id, rig) in OverrideMannequinRig)
        {
            if (Mannequins.TryGetValue(id, out var mannequin)) mannequin.Rig = rig;
            else EngineConsole.Warning("언락되지 않은 마네킹 정보 저장 시도");
        }
        OverrideMannequinRig.Clear();
        StorageModule.Save<CostumeStorage>();
    }

    public static void ClearMannequinOverrides() => OverrideMannequinRig.Clear();
}
