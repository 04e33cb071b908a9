namespace Varnok;

/// <summary>The original look of every character, and the clothes that fit it.</summary>
public static class RigDB
{
    public const string DB_SAVE_PATH = "Assets/Varnok/Resources/Character/RigDB.json";

    static readonly Dictionary<string, RigRow> rows = [];

    public static bool IsInitialized { get; private set; }

    public static void Load()
    {
        if (IsInitialized)
        {
            EngineConsole.Warning("CharacterDB already loaded.");
            return;
        }
        rows.Clear();
        if (ResourcesEx.LoadText(DB_SAVE_PATH) is { Length: > 0 } text) JsonUtilityEx.FromJson(text, rows);
        IsInitialized = true;
    }

    /// <summary>Writes the file. This and the two methods that change rows are for developers.</summary>
    public static void Save()
    {
        if (IsInitialized) JsonUtilityEx.SaveToJson(rows, EnginePath.ProjectToFullPath(DB_SAVE_PATH), false);
        else EngineConsole.Error("CharacterDB not loaded.");
    }

    /// <summary>Adds or replaces a row. Returns true when it is new.</summary>
    public static bool AddOrUpdate(RigRow row) => rows.AddOrUpdate(row.Id, row);
    public static bool Remove(string id) => rows.Remove(id);

    public static bool Exist(string id) => rows.ContainsKey(id);

    /// <summary>Returns a rig; throws when there is none with this id.</summary>
    public static RigRow GetRow(string id) => rows[id];
    public static RigRow? GetOrDefault(string id) => rows.GetValueOrDefault(id);
    public static List<string> GetAllCharacterIds() => [.. rows.Keys];

    /// <summary>Returns everything that characters can wear. A rig that several characters share counts for the first of them.</summary>
    public static List<CostumeItem>? GetAllValidCostumes()
    {
        if (!IsInitialized || !GameDB.IsInitialized) return null;
        var items = new List<CostumeItem>();
        foreach (var (rig, row) in rows)
        {
            if (GameDB.CharacterTable.Rows.Find(character => character.Rig == rig)?.Id is not { } character) continue;
            items.AddRange(row.Cosmetics.Select(cosmetic => new CostumeItem(CostumeItemType.Cosmetic, character, cosmetic.Id)));
            items.AddRange(row.UsableJackets.Select(id => new CostumeItem(CostumeItemType.Jacket, character, id)));
            items.AddRange(row.UsablePants.Select(id => new CostumeItem(CostumeItemType.Pants, character, id)));
        }
        return items;
    }
}
