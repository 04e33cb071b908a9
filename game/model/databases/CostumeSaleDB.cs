namespace Varnok;

/// <summary>The costumes that the wardrobe sells, by their unique keys.</summary>
public static class CostumeSaleDB
{
    public const string DB_SAVE_PATH = "Assets/Varnok/Resources/Town/CostumeSaleDB.json";

    static readonly Dictionary<string, CostumeSaleRow> rows = [];
    static readonly List<string> keyList = [];

    public static bool IsInitialized { get; private set; }

    public static void Load()
    {
        if (IsInitialized)
        {
            EngineConsole.Warning("CostumeSaleDB already loaded.");
            return;
        }
        rows.Clear();
        keyList.Clear();
        if (ResourcesEx.LoadText(DB_SAVE_PATH) is { Length: > 0 } text) JsonUtilityEx.FromJson(text, rows);
        keyList.AddRange(rows.Keys);
        IsInitialized = true;
    }

    /// <summary>Writes the file. This and the two methods that change rows are for developers.</summary>
    public static void Save()
    {
        if (IsInitialized) JsonUtilityEx.SaveToJson(rows, EnginePath.ProjectToFullPath(DB_SAVE_PATH), false);
        else EngineConsole.Error("CostumeSaleDB not loaded.");
    }

    public static void AddOrUpdate(string uniqueKey, CostumeSaleRow row)
    {
        if (rows.AddOrUpdate(uniqueKey, row)) keyList.Add(uniqueKey);
    }

    public static void Remove(string uniqueKey)
    {
        rows.Remove(uniqueKey);
        keyList.Remove(uniqueKey);
    }

    public static bool Exist(string uniqueKey, bool includeNoSale) => rows.TryGetValue(uniqueKey, out var row) && (includeNoSale || row.IsOnSale);

    /// <summary>Returns the row of a costume; throws when there is none.</summary>
    public static CostumeSaleRow GetRow(string uniqueKey) => rows[uniqueKey];
    public static List<string> GetAllUniqueKeys(bool includeNoSale) => keyList.FindAll(key => includeNoSale || rows[key].IsOnSale);
    public static string GetKeyAt(int index) => keyList[index];
    public static CostumeSaleRow GetRowAt(int index) => rows[keyList[index]];

    /// <summary>Returns one more than the number of rows, for lists that end with an empty row.</summary>
    public static int GetRowCount() => rows.Count + 1;
}
